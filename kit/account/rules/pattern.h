#pragma once

#include <memory>
#include <string_view>

namespace BKPublic::DaDed::Vessel {

// A rule for whole texts in any script: "\\d" is every digit that people write.
class Pattern {
public:
    explicit Pattern(std::string_view expression);
    bool Fits(std::string_view text) const;

private:
    std::shared_ptr<void> code_;
};

}  // namespace BKPublic::DaDed::Vessel
