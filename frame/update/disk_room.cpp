#include "frame/update/disk_room.h"

namespace DAvevorizi {

std::int64_t BlocksOf(std::int64_t fileSize) {
    constexpr std::int64_t block = 4096;
    return (fileSize + block - 1) / block * block;
}

bool HasRoomFor(std::int64_t bytes, const Engine::Path& folder) {
    constexpr std::int64_t keptForSaves = 1 << 20;
    return std::cmp_greater_equal(std::filesystem::space(folder).available, bytes + keptForSaves);
}

}  // namespace DAvevorizi
