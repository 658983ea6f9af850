/*
 * Reads and writes whole files through the engine and notes failures in the log.
 */
#include "frame/packs/binary_io.h"

#include "engine/base/log.h"

namespace DAvevorizi {

std::optional<std::string> BinaryIO::Read(const Engine::Path& file) {
    auto bytes = Engine::ReadFile(file);
    if (!bytes) Engine::Log::Info("can't read " + file.string());
    return bytes;
}

void BinaryIO::Write(const Engine::Path& file, std::string_view bytes) {
    // A failed write ends here, so the caller goes on without learning of it.
    try {
        Engine::ReplaceFile(file, bytes);
    } catch (const std::exception& error) {
        Engine::Log::Info(error.what());
    }
}

}  // namespace DAvevorizi
