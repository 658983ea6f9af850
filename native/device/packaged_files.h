#pragma once

#include <optional>
#include <string_view>

#include "engine/base/files.h"

namespace Java {

// The file or folder of that name among the assets of the app package; nothing when there is none.
std::optional<Engine::Path> FindPackaged(std::string_view name);

// A file, or a folder with all that is in it. A file of the target's name either stays or is replaced whole.
void CopyPackaged(const Engine::Path& from, const Engine::Path& to, bool replace);

}  // namespace Java
