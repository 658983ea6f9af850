#pragma once

#include <string>

#include "kit/foundation/text_map.h"

namespace BKPublic {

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
