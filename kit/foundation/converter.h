#pragma once

#include <string>

#include "engine/base/text.h"

namespace BKPublic::XB::International {

// Translation tables hold line breaks, tabs and backslashes as "\n", "\t" and "\\".
class Converter {
public:
    static std::string Process(const std::string& input) {
        using Engine::ReplaceAll;
        return ReplaceAll(ReplaceAll(ReplaceAll(input, "\\", "\\\\"), "\n", "\\n"), "\t", "\\t");
    }
    // In this order, so that "\\n" becomes a line break, too.
    static std::string ReverseProcess(const std::string& input) {
        using Engine::ReplaceAll;
        return ReplaceAll(ReplaceAll(ReplaceAll(input, "\\\\", "\\"), "\\n", "\n"), "\\t", "\t");
    }
};

}  // namespace BKPublic::XB::International
