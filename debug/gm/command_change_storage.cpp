/*
 * Joins three text fields into one text, turns it into JSON and lets the scripts check it for a
 * player before it can be sent. Check is the one step that can enable the confirm button, while an
 * edit in one of the four fields, a clear or a confirm disables it again. Confirm reads the fields
 * afresh instead of keeping the checked text, and it relies on that rule to send what was checked.
 */
#include "debug/gm/command_change_storage.h"

#include "script/lua_client.h"

// Only the marks and the two words outside of them change: {'a': 'say "x"', 'b': True} becomes
// {"a": "say \"x\"", "b": true}.
std::string JsonOfToolText(std::string_view text) {
    std::string json;
    char quote = 0;  // The mark that ends the value we are in.
    for (std::size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        if (quote) {
            if (c == '\\' && i + 1 < text.size()) {
                if (text[i + 1] != '\'') json += c;  // JSON knows no \'.
                // Taking the next character along keeps an escaped mark from ending the value.
                json += text[++i];
            } else if (c == quote) {
                json += '"';
                quote = 0;
            } else {
                if (c == '"') json += '\\';
                json += c;
            }
        } else if (c == '"' || c == '\'') {
            json += '"';
            quote = c;
        } else if (text.substr(i).starts_with("True")) {
            json += "true";
            // The loop's own step makes it the four letters of True.
            i += 3;
        } else if (text.substr(i).starts_with("False")) {
            json += "false";
            i += 4;
        } else {
            json += c;
        }
    }
    return json;
}

void CommandChangeStorage::OnCreated() {
    checkBtn->onClick.Add({this, &CommandChangeStorage::Check});
    confirmBtn->onClick.Add({this, &CommandChangeStorage::Confirm});
    closeBtn->onClick.Add({this, &CommandChangeStorage::Close});
    clearBtn->onClick.Add({this, &CommandChangeStorage::Clear});
    // The player's field counts too, as the check was for that player.
    for (const auto& field : AllFields())
        field->onValueChanged.Add([this](const std::string&) { Allow(false); });
    Allow(false);
}

std::string CommandChangeStorage::GetContent() const {
    return JsonOfToolText(contentInputField1->Text() + contentInputField2->Text() +
                          contentInputField3->Text());
}

void CommandChangeStorage::Check() {
    std::string player = pidInputField->Text(), content = GetContent();
    if (player.empty() || content.empty() || !LuaClient::GetMainState()) return;
    // No answer from the scripts counts as a no.
    Allow(LuaClient::CallHook<bool>("LuaFunctions.CheckChangeStorage", player, content).value_or(false));
}

void CommandChangeStorage::Confirm() {
    // Close only hides the panel and the fields keep their text, so the next opening has to begin
    // with a new check.
    Allow(false);
    if (LuaClient::GetMainState())
        LuaClient::CallHook("LuaFunctions.C2GSGmChangeStorage", pidInputField->Text(), GetContent());
    Close();
}

void CommandChangeStorage::Clear() {
    for (const auto& field : AllFields()) field->SetText("");
    Allow(false);
}

void CommandChangeStorage::Allow(bool confirming) {
    confirmBtn->SetInteractable(confirming);
    confirmBtn->Owner().Get<Engine::Image>()->SetColor(confirming ? CanClickColor : CannotClickColor);
}
