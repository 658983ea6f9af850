/*
 * Rounds file sizes up to whole blocks of the disk that holds the game's files, and tells whether
 * a number of bytes fits on a disk with 1 MiB to spare.
 */
#include "frame/update/disk_room.h"

#include <sys/statvfs.h>

#include "engine/device/application.h"

namespace DAvevorizi {

std::int64_t BlocksOf(std::int64_t fileSize) {
    const Engine::Path folder = Engine::Application::PersistentFolder();
    struct statvfs disk;
    if (statvfs(folder.c_str(), &disk) != 0) Engine::ThrowSystemError("can't look at " + folder.string());
    const auto block = static_cast<std::int64_t>(disk.f_frsize);
    // With blocks of 4096, 5000 bytes give 9095 / 4096 = 2 blocks, so 8192; 0 stays 0.
    return (fileSize + block - 1) / block * block;
}

bool HasRoomFor(std::int64_t bytes, const Engine::Path& folder) {
    constexpr std::int64_t keptForSaves = 1 << 20;
    return std::cmp_greater_equal(std::filesystem::space(folder).available, bytes + keptForSaves);
}

}  // namespace DAvevorizi
