#include "engine/draw/picture_file.h"
#include "tests/fuzz/target.h"

static const FuzzTarget target(__FILE__,
                               {"content/resources/Art/*", "tests/fuzz/picture/*", "\xff\xd8\xff\xe0"},
                               [](std::string_view bytes) { Engine::ReadPicture(bytes); });
