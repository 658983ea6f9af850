#pragma once

#include <map>
#include <string>

#include "engine/base/asset.h"
#include "engine/base/fields.h"

namespace Engine {

// What templates have in common, by names that are each used once: "$ink" in a template stands for the colour
// "ink" of the theme, whatever kind of value it is.
class Theme : public Asset {
public:
    // The name under which a template finds it, in its own bundle or among the resources.
    static constexpr const char* assetName = "Theme";

    const Json* Find(std::string_view name) const {
        for (const auto* values : {&colors, &sizes, &pictures})
            if (auto found = values->find(std::string(name)); found != values->end()) return &found->second;
        return nullptr;
    }

    std::map<std::string, Json> colors, sizes, pictures;
    void Fields(auto& io) {
        io("colors", colors);
        io("sizes", sizes);
        io("pictures", pictures);
    }
};

}  // namespace Engine
