#include "engine/film/decoder/film_decoder.h"
#include "engine/film/video_clip.h"
#include "tests/fuzz/target.h"

static const FuzzTarget target(__FILE__, {"tests/data/film*", "tests/fuzz/film/*"},
                               [](std::string_view bytes) {
                                   auto film = std::make_shared<const std::string>(bytes);
                                   if (auto sound = Engine::VideoClip::Open(film)) sound->Skip(1e6f);
                                   if (auto pictures = Engine::VideoClip::Open(film))
                                       for (Engine::FilmPicture picture; pictures->ReadPicture(picture);) {
                                       }
                               });
