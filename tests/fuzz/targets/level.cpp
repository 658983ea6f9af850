#include "editor/level/level_config.h"
#include "frame/base/utility.h"
#include "tests/fuzz/target.h"

// What was read is written as both files and read again.
static const FuzzTarget target(
    __FILE__,
    {"{}", "null", R"({"w": 9, "h": 10, "chips": [{"id": 0, "name": null}], "later": {"x": [1]}})",
     R"({"gts": [{"c": {"x": 1, "y": 2}, "p": {"uppers": [{"type": "stone", "ps": {"lv": "1"}}]}}]})",
     "content/levels/Assets/Editor/LevelEditor/Config/LevelDebug/level_1*"},
    [](std::string_view bytes) {
        auto level = LevelEditor::LevelConfig::Read(bytes);
        std::string text = level->Write();
        if (LevelEditor::LevelConfig::Read(text)->Write() != text) std::abort();
        DAvevorizi::Utility::Json2Lua(text, false, false);
    });
