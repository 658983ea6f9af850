#pragma once

#include <string>

namespace Engine {

// The desktop's clipboard while there is a window, else one of our own.
class Clipboard {
public:
    static std::string Text();
    static void SetText(const std::string& text);
};

}  // namespace Engine
