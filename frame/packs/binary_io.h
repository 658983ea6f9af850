#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/files.h"

namespace DAvevorizi {

// Whole files. What goes wrong is logged.
class BinaryIO {
public:
    static std::optional<std::string> Read(const Engine::Path& file);
    static void Write(const Engine::Path& file, std::string_view bytes);
};

}  // namespace DAvevorizi
