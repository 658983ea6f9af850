#include "engine/film/video_player.h"

namespace SetUp {

void engine_film() {
    Engine::ComponentClass::Register<Engine::VideoPlayer>();
    Engine::AssetKinds::Register("VideoClip",
                                 [](std::string_view bytes, const std::string&, const Engine::AssetFinder&) {
                                     return Engine::VideoClip::Unpack(bytes)();
                                 });
    Engine::AssetKinds::RegisterUnpacking("VideoClip", &Engine::VideoClip::Unpack);
}

}  // namespace SetUp
