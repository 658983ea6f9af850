#pragma once

#include <string>

#include "engine/base/ordered_map.h"

namespace BKPublic {

using TextMap = Engine::OrderedMap<std::string, std::string>;

// Texts by key that become one JSON object, in the order in which they came.
class DicJs {
public:
    void Add(const std::string& strKey, const std::string& strVal);  // Throws for a known key.
    // Throws when a known key comes with another text; then nothing is added.
    void Update(const TextMap& mDicExt);
    void Clear() { mDicJs.Clear(); }
    std::string GetJson() const;

private:
    TextMap mDicJs;
};

}  // namespace BKPublic
