#pragma once

#include <string>
#include <string_view>

#include "engine/base/asset.h"

namespace Engine {

// A file as it is: a text, a table, a script.
class TextAsset : public Asset {
public:
    explicit TextAsset(std::string_view bytes) : bytes_(bytes) {}

    const std::string& Bytes() const { return bytes_; }
    std::string Text() const {  // Without a byte-order mark.
        return bytes_.starts_with("\xEF\xBB\xBF") ? bytes_.substr(3) : bytes_;
    }

protected:
    std::size_t DataSize() const override { return bytes_.size(); }

private:
    std::string bytes_;
};

}  // namespace Engine
