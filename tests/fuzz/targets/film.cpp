#include "engine/film/decoder/film_decoder.h"
#include "engine/film/video_clip.h"
#include "tests/fuzz/target.h"

static const FuzzTarget target(__FILE__, {"tests/data/film*", "tests/fuzz/film/*"},
                               [](std::string_view bytes) {
                                   auto film = std::make_shared<const std::string>(bytes);
                                   std::vector<float> second(88200);  // Of silence there may be hours.
                                   if (auto sound = Engine::VideoClip::Open(film))
                                       for (int i = 0; i < 100 && sound->Read(second) > 0; ++i) {
                                       }
                                   if (auto pictures = Engine::VideoClip::Open(film))
                                       for (Engine::FilmPicture picture; pictures->ReadPicture(picture);) {
                                       }
                               });
