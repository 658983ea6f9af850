#include "tools/packed_content/packed_content.h"

#include <cstdlib>

#include "engine/base/error.h"
#include "engine/base/text.h"

namespace {

// For the shell, whatever the folder of the checkout is called.
std::string Quoted(const std::string& path) { return " '" + Engine::ReplaceAll(path, "'", R"('\'')") + "'"; }

bool Pack() {
    const std::string command =
        Quoted(PACKER) + " build" + Quoted(CONTENT_FOLDER) + Quoted(PACKED_FOLDER) + Quoted(SETTINGS_FOLDER);
    return std::system(command.c_str()) == 0;
}

}  // namespace

Engine::Path PackedContent() {
    static const bool packed = Pack();  // It tells by itself what is wrong.
    if (!packed) throw Engine::Error("the project's content can't be packed");
    return PACKED_FOLDER;
}
