/*
 * Copies a text through the shared NativeInterface; whether that succeeded is not passed on.
 */
#pragma once

#include "frame/platform/native_interface.h"

namespace DAvevorizi {

class CopyToClipboard {
public:
    static void CopyInformationToClipboard(const std::string& input) {
        NativeInterface::Instance()->CopyTextToClipBoard(input);
    }
};

}  // namespace DAvevorizi
