/*
 * Puts text on the phone's clipboard through a fresh Java helper object per call.
 */
#pragma once

#include <string>

#include "native/bridge/java.h"

namespace BKPublic::Share {

class NativeClipboard {
public:
    static void SetTextToClipboard(const std::string& text) {
        Java::NewObject("com.brasko.tools.Tools").Call("copyTextToClipboard", text);
    }
};

}  // namespace BKPublic::Share
