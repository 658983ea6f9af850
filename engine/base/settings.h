#pragma once

#include <string>
#include <string_view>

#include "engine/base/files.h"
#include "engine/base/json.h"

namespace Engine {

// Keys, salts, tokens, server addresses and choices of this installation. They come from a JSON file that is
// never packed into content, and are asked for by dotted name: Settings::Text("packs.key"). None is logged.
class Settings {
public:
    // The file's values go over those read before, member by member. Throws when it can't be read.
    static void Load(const Path& file);
    static void Set(std::string_view name, Json value);
    static void Clear();

    static const Json& Get(std::string_view name);  // Null when there is none.
    // Throws an error that names a missing setting.
    static const std::string& Text(std::string_view name);
    static std::string Text(std::string_view name, std::string_view fallback) {
        return Get(name).ToText(fallback);
    }
};

}  // namespace Engine
