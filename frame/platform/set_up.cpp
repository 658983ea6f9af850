/*
 * Registers IPLocator with the engine as a component class.
 */
#include "frame/platform/ip_locator.h"

namespace SetUp {

void frame_platform() { Engine::ComponentClass::Register<DAvevorizi::IPLocator>(); }

}  // namespace SetUp
