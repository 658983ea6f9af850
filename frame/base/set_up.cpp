/*
 * Registers the event and game managers as component classes, and the constants asset with them.
 */
#include "frame/base/event_manager.h"
#include "frame/base/game_constant.h"
#include "frame/base/game_manager.h"

namespace SetUp {

void frame_base() {
    Engine::ComponentClass::Register<DAvevorizi::EventManager, DAvevorizi::GameManager>();
    DAvevorizi::GameConstant::RegisterAsset();
}

}  // namespace SetUp
