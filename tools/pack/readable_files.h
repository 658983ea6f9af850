#pragma once

#include <mutex>
#include <set>

#include "engine/base/files.h"

// Finds files that the game couldn't read: pictures, sounds, films and fonts that can't be decoded, scripts
// that don't compile.
class ReadableFiles {
public:
    // What was decoded once isn't decoded again: `list` remembers it from one packing to the next, as long as
    // the same packer looks.
    ReadableFiles(const Engine::Path& list, const std::string& packer);

    // Throws an Error that names the file, and the line of a script. Several threads may ask.
    void Check(const Engine::Path& file, std::string_view className, std::string_view bytes);
    void Remember() const;

private:
    Engine::Path list_;
    std::string packer_;
    std::mutex locker_;
    std::set<std::string> known_;  // Digests.
};
