#pragma once

#include <vector>

#include "kit/net/public_message.h"

// A dialog that the server opens, and which button was pressed.
namespace BKPublic::XB {

namespace C2GS {

struct PromptAnswer {
    static constexpr int path[] = {56, 1};
    int box = 0, result = 0;  // 1 OK, 2 cancel.
    void Wire(auto& io) {
        io.I32(box);
        io.U8(result);
    }
};

}  // namespace C2GS

namespace GS2C {

struct PromptBox {
    static constexpr int path[] = {68, 1};
    int box = 0;
    std::string title, message;
    std::vector<std::string> buttons;  // The texts for OK and cancel.
    int unused[3] = {};
    int closeButton = 0;
    void Wire(auto& io) {
        io.I32(box);
        io.Text16(title);
        io.Text32(message);
        io.Count8(buttons);
        for (std::string& button : buttons) io.Text16(button);
        io.U8(unused[0]);
        io.I32(unused[1]);
        io.U8(unused[2]);
        io.U8(closeButton);
    }
};

}  // namespace GS2C

}  // namespace BKPublic::XB
