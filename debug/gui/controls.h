#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "debug/gui/rich_text.h"

// What the overlay's pages are made of: each call shows a control below the last one and tells what the
// player does with it in this frame. Sizes are units of the overlay; 0 is as large as the text, or all the
// room that is left for fields and sliders.
namespace Gui {

using Engine::Color;
using Engine::Vector2;

void Label(std::string_view text, Color color = {});  // Too long a text goes on in another row.
// The same, and the next control stands beside it.
void Title(std::string_view text, float width, Color color = {});
void FieldTitle(std::string_view text, float width);  // As high as a field.
void Heading(std::string_view text);                  // In bold letters.
void SameRow(float x = 0);  // The next control stands beside the last one, or there.
void Space(float height);
float RoomLeft();  // To the right.

// One of several texts that can be chosen, as wide as it is. True when it is clicked.
bool Choice(const void* owner, RichText& text, bool chosen);
// Whether a choice with so many rows would be seen. If not, its place is left empty, and it needs no text.
bool IsInSight(float rows);

bool Button(const char* text, Vector2 size = {});
bool BoldButton(const char* text, Vector2 size, Color color = {});
bool RepeatButton(const char* text, Vector2 size);  // In each frame while it is held.
void Toggle(const char* text, bool& on);

// Buttons of one width, as wide as the window together. Gives the number of the one that is clicked, or -1.
int ButtonRow(std::initializer_list<const char*> texts, float height);

// A row of buttons as wide as the window, one of them lit. Gives the one that is clicked, or else the lit
// one.
int Toolbar(const void* owner, const std::vector<std::string>& names, int selected);
int SelectionGrid(const std::vector<std::string>& names, int selected, int columns);

// The name tells one from another and isn't shown. A slider's new value comes when it is let go, so that it
// may move the slider itself.
float Slider(const char* name, float value, float least, float most, float width);
void TextField(const char* name, std::string& text, float width);
void TextArea(const char* name, std::string& text, Vector2 size);

// For all that is shown while it lives.
class BoldLetters {
public:
    BoldLetters();
    BoldLetters(const BoldLetters&) = delete;
    ~BoldLetters();
};

// What is shown while it lives stands together, so that something else can stand beside it.
class Group {
public:
    Group();
    Group(const Group&) = delete;
    ~Group();
};

// A frame around everything that is shown while it lives.
class Box {
public:
    Box();
    Box(const Box&) = delete;
    ~Box();
};

enum class Rows { Fit, RunOn };  // Whether what is shown ends at the right edge.

// What is shown while it lives can be scrolled, and stays where it was when it is shown again. `owner` tells
// one from another. One that doesn't fill the window has a frame.
class ScrollView {
public:
    explicit ScrollView(const void* owner, Vector2 size = {}, Rows rows = Rows::Fit);
    ScrollView(const ScrollView&) = delete;
    ~ScrollView();
    void ToEnd();
    void ToTop();
};

}  // namespace Gui
