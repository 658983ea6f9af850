/*
 * Hooks ReplaceSymbol into the input fields, so that they need not know the words check.
 */
#include "kit/ui/pub_input_field.h"
#include "kit/wordscheck/update_tool.h"

namespace SetUp {

void kit_wordscheck() {
    BKPublic::UI::PubInputField::replaceSymbol = [](const std::string& text) {
        return BKPublic::WordsCheck::CUpdateTool::ReplaceSymbol(text);
    };
}

}  // namespace SetUp
