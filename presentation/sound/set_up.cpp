#include "presentation/sound/audio_mgr.h"
#include "presentation/sound/sound_components.h"

namespace SetUp {

void presentation_sound() {
    using namespace DAvevorizi;
    Engine::ComponentClass::Register<AudioMgr, SoundAgent, PlacedSoundAgent, AnimationSoundEvent,
                                     GameObjectSound, GameObject3DSound>();
}

}  // namespace SetUp
