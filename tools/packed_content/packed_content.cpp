#include "tools/packed_content/packed_content.h"

#include <fcntl.h>
#include <sys/file.h>

#include <cstdlib>

#include "engine/base/error.h"
#include "engine/base/text.h"

namespace {

// For the shell, whatever the folder of the checkout is called.
std::string Quoted(const std::string& path) { return " '" + Engine::ReplaceAll(path, "'", R"('\'')") + "'"; }

bool Pack() {
    const std::string command =
        Quoted(PACKER) + " build" + Quoted(CONTENT_FOLDER) + Quoted(PACKED_FOLDER) + Quoted(SETTINGS_FOLDER);
    if (std::system(command.c_str()) != 0) return false;
    // Somebody may change the content meanwhile. Who packs it then waits until this program has ended.
    flock(open(PACKED_FOLDER, O_RDONLY | O_DIRECTORY | O_CLOEXEC), LOCK_SH);
    return true;
}

}  // namespace

Engine::Path PackedContent() {
    static const bool packed = Pack();  // It tells by itself what is wrong.
    if (!packed) throw Engine::Error("the project's content can't be packed");
    return PACKED_FOLDER;
}
