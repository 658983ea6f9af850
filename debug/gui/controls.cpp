/*
 * Draws the controls of the debug windows with ImGui, anew in each frame. Callers own the state:
 * they pass in a value and get the new one back or have it changed in place, and only the slider
 * being dragged is remembered here between frames. Plain texts are announced to the glyphs before
 * they are measured or drawn. What is pushed has to be popped in reverse order, which the scope
 * types at the end do in their destructors.
 */
#include "debug/gui/controls.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include <algorithm>
#include <numeric>

#include "debug/gui/glyphs.h"

namespace Gui {
namespace {

constexpr float toolbarHeight = 45, boxPadding = 8;
const ImVec4 lit{0.16f, 0.42f, 0.78f, 1};

// Gives back the same pointer, so that it can wrap an argument in place.
const char* Ready(const char* text) {
    Glyphs::Current().Need(text);
    return text;
}

ImVec4 Of(Color c) { return {c.r, c.g, c.b, c.a}; }

// In rows that end there; 0 is the end of the window.
void Write(std::string_view text, Color color, float end) {
    Glyphs::Current().Need(text);
    ImGui::PushStyleColor(ImGuiCol_Text, Of(color));
    ImGui::PushTextWrapPos(end);
    // Both ends are passed because a string_view need not end with a zero.
    ImGui::TextUnformatted(text.data(), text.data() + text.size());
    ImGui::PopTextWrapPos();
    ImGui::PopStyleColor();
}

// Equal ones, unless a text would be cut then.
std::vector<float> ToolbarWidths(const std::vector<std::string>& names, float room) {
    const ImGuiStyle& style = ImGui::GetStyle();
    auto count = static_cast<float>(names.size());
    // Only the room between the gaps can be shared: 320 with three names and gaps of 10 leaves
    // 300, or 100 for each.
    room -= (count - 1) * style.ItemSpacing.x;
    std::vector<float> widths;
    for (const auto& name : names) widths.push_back(ImGui::CalcTextSize(Ready(name.c_str())).x + 2);
    // There has to be at least one name, as the maximum of nothing is undefined.
    if (std::ranges::max(widths) <= room / count) return std::vector(names.size(), room / count);
    // Widths of 140, 60 and 40 in a room of 300 leave 60, so each grows by 20. If the names need
    // more than there is, the rest is negative and each shrinks alike.
    float rest = (room - std::accumulate(widths.begin(), widths.end(), 0.0f)) / count;
    for (float& width : widths) width += rest;
    return widths;
}

}  // namespace

void Label(std::string_view text, Color color) { Write(text, color, 0); }

void Title(std::string_view text, float width, Color color) {
    // Taken before the text moves the cursor. The text wraps one gap earlier, and what follows
    // starts exactly here, however short the text is.
    const float end = ImGui::GetCursorPosX() + width;
    Write(text, color, end - ImGui::GetStyle().ItemSpacing.x);
    ImGui::SameLine();
    ImGui::SetCursorPosX(end);
}

void FieldTitle(std::string_view text, float width) {
    // Lowers the text to the line of the framed control that follows it.
    ImGui::AlignTextToFramePadding();
    Title(text, width);
}

void Heading(std::string_view text) {
    BoldLetters bold;
    Label(text);
}

void SameRow(float x) { ImGui::SameLine(x); }
void Space(float height) { ImGui::Dummy({0, height}); }
float RoomLeft() { return ImGui::GetContentRegionAvail().x; }

bool Choice(const void* owner, RichText& text, bool chosen) {
    const Vector2 size = text.SizeIn(0);
    // Selectable moves the cursor, so the place for the text has to be kept first.
    const ImVec2 place = ImGui::GetCursorScreenPos();
    ImGui::PushID(owner);
    // It has no label of its own and only brings the click and the highlight; the text is drawn
    // over it. It fills the row, so a click beside a short text counts too.
    bool clicked = ImGui::Selectable("", chosen, 0, {std::max(size.x, RoomLeft()), size.y});
    ImGui::PopID();
    text.DrawAt({place.x, place.y});
    return clicked;
}

// When this is false, the caller can leave out the drawing: an empty item of the same height has
// taken its place, which keeps the scroll range as it was.
bool IsInSight(float rows) {
    const ImVec2 size{1, rows * ImGui::GetFontSize()};
    if (ImGui::IsRectVisible(size)) return true;
    ImGui::Dummy(size);
    return false;
}

bool Button(const char* text, Vector2 size) { return ImGui::Button(Ready(text), {size.x, size.y}); }

bool BoldButton(const char* text, Vector2 size, Color color) {
    BoldLetters bold;
    ImGui::PushStyleColor(ImGuiCol_Text, Of(color));
    bool pressed = Button(text, size);
    ImGui::PopStyleColor();
    return pressed;
}

bool RepeatButton(const char* text, Vector2 size) {
    Button(text, size);
    // True in every frame in which the button is held, where Button tells of a click once.
    return ImGui::IsItemActive();
}

void Toggle(const char* text, bool& on) { ImGui::Checkbox(Ready(text), &on); }

// Gives the position of the clicked button, or -1. The widths share what the gaps leave.
int ButtonRow(std::initializer_list<const char*> texts, float height) {
    const auto count = static_cast<float>(texts.size());
    const float width = (RoomLeft() - (count - 1) * ImGui::GetStyle().ItemSpacing.x) / count;
    int clicked = -1, number = 0;
    for (const char* text : texts) {
        if (number > 0) SameRow();
        if (Button(text, {width, height})) clicked = number;
        ++number;
    }
    return clicked;
}

int Toolbar(const void* owner, const std::vector<std::string>& names, int selected) {
    // Set before the widths are measured, since bold letters take more room.
    BoldLetters bold;
    ImGui::PushID(owner);
    int chosen = selected;
    const auto widths = ToolbarWidths(names, RoomLeft());
    for (int i = 0; i < static_cast<int>(names.size()); ++i) {
        auto at = static_cast<std::size_t>(i);
        if (i > 0) ImGui::SameLine();
        ImGui::PushID(i);  // Two pages may have the same name.
        // The chosen page keeps its color under the pointer as well. These are the two colors that
        // are popped together below.
        for (auto part : {ImGuiCol_Button, ImGuiCol_ButtonHovered})
            ImGui::PushStyleColor(part, i == selected ? lit : ImGui::GetStyleColorVec4(part));
        // The widths were measured without padding, which would take room from the text.
        ImGui::PushStyleVar(ImGuiStyleVar_FramePadding, ImVec2());
        if (ImGui::Button(names[at].c_str(), {widths[at], toolbarHeight})) chosen = i;
        ImGui::PopStyleVar();
        ImGui::PopStyleColor(2);
        ImGui::PopID();
    }
    ImGui::PopID();
    return chosen;
}

int SelectionGrid(const std::vector<std::string>& names, int selected, int columns) {
    const float width = RoomLeft() / static_cast<float>(columns);
    for (int i = 0; i < static_cast<int>(names.size()); ++i) {
        // Column 0 begins a new row. With three columns, number 5 goes to column 2 of the second
        // row.
        if (int column = i % columns) ImGui::SameLine(width * static_cast<float>(column));
        // Changes the parameter, which is a copy, so the caller has to take the result.
        ImGui::RadioButton(Ready(names[static_cast<std::size_t>(i)].c_str()), &selected, i);
    }
    return selected;
}

// The new value comes back only when the slider is let go. Dragged from 3 to 7, it returns 3 in
// each frame of the drag and 7 once afterwards, so the caller has to keep that.
float Slider(const char* name, float value, float least, float most, float width) {
    // One place is enough for all sliders, as only one can be held at a time.
    static std::pair<ImGuiID, float> held;  // The slider in the player's hand.
    ImGui::SetNextItemWidth(width);
    ImGui::PushID(name);
    // The same ID that the slider gets below, needed here before it is drawn.
    const ImGuiID id = ImGui::GetID("");
    // The caller still passes the old value during the drag, and showing that would pull the
    // handle back.
    float shown = held.first == id ? held.second : value;
    ImGui::SliderFloat("", &shown, least, most, "%g", ImGuiSliderFlags_NoInput);
    ImGui::PopID();
    if (ImGui::IsItemActive()) {
        held = {id, shown};
        return value;
    }
    // Past this line, the slider was held until the frame before.
    if (held.first != id) return value;
    held.first = 0;
    return shown;
}

void TextField(const char* name, std::string& text, float width) {
    // A negative width reaches to the right edge.
    ImGui::SetNextItemWidth(width > 0 ? width : -1);
    // The name isn't shown; it only tells this field from others in the window.
    ImGui::PushID(name);
    Glyphs::Current().Need(text);
    ImGui::InputText("", &text);
    ImGui::PopID();
}

void TextArea(const char* name, std::string& text, Vector2 size) {
    ImGui::PushID(name);
    Glyphs::Current().Need(text);
    // A size of 0 fills the room in that direction, and the tab key writes a tab instead of moving
    // on.
    ImGui::InputTextMultiline("", &text, {size.x > 0 ? size.x : -1, size.y > 0 ? size.y : -1},
                              ImGuiInputTextFlags_AllowTabInput);
    ImGui::PopID();
}

// Bold lasts as long as the object, so it needs a named variable; a temporary would end at once.
BoldLetters::BoldLetters() { ImGui::PushFont(Glyphs::Current().Of(Engine::FontStyle::Bold)); }
BoldLetters::~BoldLetters() { ImGui::PopFont(); }

Group::Group() { ImGui::BeginGroup(); }
Group::~Group() { ImGui::EndGroup(); }

Box::Box() {
    ImGui::Dummy({});
    ImGui::Indent(boxPadding);
    // The group makes one item of the contents, whose rectangle the destructor can ask for.
    ImGui::BeginGroup();
}

Box::~Box() {
    ImGui::EndGroup();
    ImGui::Unindent(boxPadding);
    // Has to be read right after the group, before Dummy becomes the last item.
    const ImVec2 from = ImGui::GetItemRectMin(), to = ImGui::GetItemRectMax();
    // The frame runs to the edge of the window's content, however narrow the contents are.
    const float right = ImGui::GetWindowPos().x + ImGui::GetWindowContentRegionMax().x;
    ImGui::GetWindowDrawList()->AddRect({from.x - boxPadding, from.y - boxPadding / 2},
                                        {right, to.y + boxPadding / 2}, ImGui::GetColorU32(ImGuiCol_Border));
    ImGui::Dummy({});
}

ScrollView::ScrollView(const void* owner, Vector2 size, Rows rows) {
    ImGui::PushID(owner);
    // The third argument asks for a border, so a view that just fills the rest has none.
    ImGui::BeginChild("", {size.x, size.y}, size != Vector2{},
                      rows == Rows::RunOn ? ImGuiWindowFlags_HorizontalScrollbar : 0);
}

ScrollView::~ScrollView() {
    // ImGui wants this call whether or not the child was visible.
    ImGui::EndChild();
    ImGui::PopID();
}

// ImGui limits this to the real end. It moves the current window, so it has to be called while the
// view is open.
void ScrollView::ToEnd() { ImGui::SetScrollY(1e9f); }
void ScrollView::ToTop() { ImGui::SetScrollY(0); }

}  // namespace Gui
