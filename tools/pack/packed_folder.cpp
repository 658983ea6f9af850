#include "tools/pack/packed_folder.h"

#include <cerrno>
#include <fstream>
#include <ranges>
#include <vector>

using namespace Engine;

namespace {

bool Holds(const Path& file, std::string_view bytes) {
    std::error_code missing;
    return std::filesystem::file_size(file, missing) == bytes.size() && !missing && ReadFile(file) == bytes;
}

}  // namespace

Path PackedFolder::PlaceFor(const Path& name) {
    const std::lock_guard guard(locker_);
    const Path file = folder_ / name;
    written_.insert(file);
    // The last build may have had a file where a folder is now, and the other way round.
    for (Path above = name.parent_path(); !above.empty(); above = above.parent_path())
        if (std::filesystem::is_regular_file(folder_ / above)) std::filesystem::remove(folder_ / above);
    if (std::filesystem::is_directory(file)) std::filesystem::remove_all(file);
    std::filesystem::create_directories(file.parent_path());
    return file;
}

Path PackedFolder::Write(const Path& name, std::string_view bytes) {
    Path file = PlaceFor(name);
    if (Holds(file, bytes)) return file;
    // Unlike a player's file it needn't outlive a loss of power: the next build compares it.
    const Path growing = UnfinishedPath(file);
    std::ofstream stream(growing, std::ios::binary);
    stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    stream.close();
    if (!stream) {
        const int reason = errno;
        std::filesystem::remove(growing);
        errno = reason;
        ThrowSystemError("can't write " + file.string());
    }
    std::filesystem::rename(growing, file);
    return file;
}

void PackedFolder::RemoveOthersIn(const Path& subfolder) {
    std::vector<Path> all;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder_ / subfolder))
        all.push_back(entry.path());
    for (const Path& path : std::views::reverse(all))  // What lies in a folder comes before it.
        if (std::filesystem::is_directory(path) ? std::filesystem::is_empty(path) : !written_.contains(path))
            std::filesystem::remove(path);
}
