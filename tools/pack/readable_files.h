#pragma once

#include <set>

#include "engine/base/files.h"

// Finds files that the game couldn't read: pictures, sounds, films and fonts that can't be decoded, scripts
// that don't compile.
class ReadableFiles {
public:
    // What was decoded once isn't decoded again: `list` remembers it from one packing to the next.
    explicit ReadableFiles(const Engine::Path& list);

    // Throws an Error that names the file, and the line of a script.
    void Check(const Engine::Path& file, std::string_view className, std::string_view bytes);
    void Remember() const;

private:
    Engine::Path list_;
    std::set<std::string> before_, now_;  // Digests.
};
