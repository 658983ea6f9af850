#include "tools/packed_content/packed_content.h"

#include <cstdlib>

#include "engine/base/error.h"

Engine::Path PackedContent() {
    static const bool packed = std::system(PACK_COMMAND) == 0;  // It tells by itself what is wrong.
    if (!packed) throw Engine::Error("the project's content can't be packed");
    return PACKED_FOLDER;
}
