#include "engine/audio/audio_clip.h"
#include "tests/fuzz/target.h"

static const FuzzTarget target(__FILE__,
                               {"content/features/stage/bundles/Stage_Sounds/meow*", "tests/fuzz/sound/*"},
                               [](std::string_view bytes) {
                                   auto clip = Engine::AudioClip::Read(bytes, "sound");
                                   if (!(clip->Length() > 0)) std::abort();
                                   std::vector<float> part(88200);
                                   if (clip->Open()) clip->Open()()->Read(part);
                                   clip->Unload();
                               });
