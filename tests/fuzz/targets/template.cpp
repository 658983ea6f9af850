#include "engine/scene/template.h"

#include "tests/fuzz/target.h"
#include "tests/support/test_screen.h"

// A dialog of an update: made, laid out and looked at.
static const FuzzTarget target(
    __FILE__,
    {"content/resources/Scenes/*",
     R"({"LayoutRect": {"anchorMin": [0, 0]}, "Button": {"onClick": [{"target": "A", "operation": "Stop"}]},
         "GridLayout": {"cellSize": [9, 9], "constraint": "Columns"}, "SizeFitter": {"vertical": "Preferred"},
         "children": [{"name": "A", "ScrollRect": {"content": "A/B"}, "Mask": {}, "children": [
             {"name": "B", "Slider": {"handle": "A/B"}, "InputField": {"label": "A/B"}, "Label": {"bestFit": true}}]}]})",
     R"({"LayoutRect": {"size": [1e12, -1e12]}, "Image": {"type": "Filled", "fillDirection": "Clockwise"},
         "ColumnLayout": {"spacing": 1e12}, "children": [{"scale": [1e12, 0, 1], "Label": {"text": "x"}}]})"},
    [](std::string_view bytes) {
        TestScreen screen(64, 32);
        screen.Show(bytes);
        Engine::EventSystem::Current().ObjectAt({32, 16});
    });
