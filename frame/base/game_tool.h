/*
 * Stateless helpers that take a vector or a bare file name from text and throw on text that
 * doesn't fit.
 */
#pragma once

#include <string>
#include <string_view>

#include "engine/base/vector.h"

namespace DAvevorizi {

class GameTool {
public:
    static Engine::Vector3 StringToVector3(std::string_view vector3String);  // "(1.5, 2, -3)"
    static std::string FilePath2FileName(std::string_view filePath);         // "c" of "a/b/c.tar.gz"
};

}  // namespace DAvevorizi
