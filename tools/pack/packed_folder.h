#pragma once

#include <mutex>
#include <set>
#include <string_view>

#include "engine/base/files.h"

// What a build writes. A file that holds the same bytes already is left alone, which spares the disk and
// whoever plays with it; what the build doesn't write goes at its end. Several threads may write.
class PackedFolder {
public:
    explicit PackedFolder(Engine::Path folder) : folder_(std::move(folder)) {}

    Engine::Path Write(const Engine::Path& name, std::string_view bytes);
    // For a file that is written in another way.
    Engine::Path PlaceFor(const Engine::Path& name);
    void RemoveOthersIn(const Engine::Path& subfolder);

private:
    Engine::Path folder_;
    std::set<Engine::Path> written_;
    std::mutex locker_;
};
