#pragma once

#include "debug/gm/gm_panel.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"

// Replaces what the server keeps of a player. The scripts check the text first, and only what they found good
// can be sent.
class CommandChangeStorage : public GmPanel {
public:
    Engine::Ref<Engine::Button> checkBtn, confirmBtn, closeBtn, clearBtn;
    Engine::Ref<Engine::InputField> pidInputField;
    Engine::Ref<Engine::InputField> contentInputField1, contentInputField2,
        contentInputField3;  // Pieces of one text.
    Engine::Color CanClickColor, CannotClickColor;

    void OnCreated() override;
    void Fields(auto& io) {
        io("checkBtn", checkBtn);
        io("confirmBtn", confirmBtn);
        io("closeBtn", closeBtn);
        io("clearBtn", clearBtn);
        io("pidInputField", pidInputField);
        io("contentInputField1", contentInputField1);
        io("contentInputField2", contentInputField2);
        io("contentInputField3", contentInputField3);
        io("CanClickColor", CanClickColor);
        io("CannotClickColor", CannotClickColor);
    }

private:
    std::string GetContent() const;
    void Check();
    void Confirm();
    void Clear();
    void Allow(bool confirming);
    std::vector<Engine::Ref<Engine::InputField>> AllFields() const {
        return {pidInputField, contentInputField1, contentInputField2, contentInputField3};
    }
};

// Data as some tools write them, {'cat': True}, become JSON. What stands between quotation marks stays.
std::string JsonOfToolText(std::string_view text);
