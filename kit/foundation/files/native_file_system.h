#pragma once

#include "kit/foundation/files/android_file_system.h"

namespace BKPublic {

// For devices whose packaged files lie in an ordinary folder, which can be walked, too. What isn't found
// there is an empty answer.
class NativeFileSystem : public AndroidFileSystem {
public:
    std::vector<std::string> GetDirectories(const std::string& path, ReadMode mode) override {
        auto folder = Find(path, mode, Kind::Folder);
        return folder ? List(*folder, path, Kind::Folder) : std::vector<std::string>();
    }

protected:
    std::optional<Engine::Path> FindToRead(const std::string& path, ReadMode mode) override {
        return Find(path, mode, Kind::File);
    }
};

}  // namespace BKPublic
