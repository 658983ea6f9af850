#pragma once

#include <map>
#include <string>

#include "engine/base/files.h"

enum class Shrinks { Yes, No };  // Whether compression is worth its time.
struct PackedFile {
    Engine::Path path;
    Shrinks shrinks = Shrinks::Yes;
};
using PackedFiles = std::map<std::string, PackedFile>;  // By their names in an archive.

// The same files give the same bytes.
void WriteZip(const Engine::Path& archive, const PackedFiles& files);
