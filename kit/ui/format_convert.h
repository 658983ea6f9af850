#pragma once

#include <string>

namespace BKPublic::UI {

// Turns the game server's marks for colours and line breaks, "#R警告#n#r", into those of our labels.
class FormatConvert {
public:
    static std::string ConvertText(const std::string& strText);
};

}  // namespace BKPublic::UI
