#include "engine/assets/asset_kinds.h"
#include "engine/film/video_player.h"

namespace SetUp {

void engine_film() {
    Engine::ComponentClass::Register<Engine::VideoPlayer>();
    Engine::AssetKinds::Register("VideoClip", &Engine::VideoClip::Read);
}

}  // namespace SetUp
