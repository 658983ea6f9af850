/*
 * Puts one ImGui window over the game and passes on what the player does to it. Draw takes the
 * deeds that the shield has gathered, runs the content in a library frame for each and once more
 * for the picture, then tells the shield what the window covers and whether it wants text. AddTo
 * turns the last rendered frame into the engine's triangles. On the way, units from the upper left
 * become pixels from the lower left.
 */
#include "debug/gui/surface.h"

#include <imgui.h>
#include <imgui_internal.h>

#include <span>

#include "engine/base/log.h"
#include "engine/device/clipboard.h"
#include "engine/draw/screen_picture.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"

namespace Gui {
namespace {

using Engine::Key;
using Engine::Rect;
using Engine::Vector2;

constexpr float shortestStep = 1e-4f;  // The library refuses a frame without any time.

constexpr std::pair<ImGuiKey, Key> keys[] = {
    {ImGuiKey_Tab, Key::Tab},
    {ImGuiKey_LeftArrow, Key::Left},
    {ImGuiKey_RightArrow, Key::Right},
    {ImGuiKey_UpArrow, Key::Up},
    {ImGuiKey_DownArrow, Key::Down},
    {ImGuiKey_PageUp, Key::PageUp},
    {ImGuiKey_PageDown, Key::PageDown},
    {ImGuiKey_Home, Key::Home},
    {ImGuiKey_End, Key::End},
    {ImGuiKey_Delete, Key::Delete},
    {ImGuiKey_Backspace, Key::Backspace},
    {ImGuiKey_Space, Key::Space},
    {ImGuiKey_Enter, Key::Enter},
    {ImGuiKey_Escape, Key::Escape},
    {ImGuiKey_A, Key::A},
    {ImGuiKey_C, Key::C},
    {ImGuiKey_V, Key::V},
    {ImGuiKey_X, Key::X},
    {ImGuiKey_Y, Key::Y},
    {ImGuiKey_Z, Key::Z},
};

// The library ends the program when one text alone has more points in sight than it can number. Such a window
// stays empty instead.
void EmptyOverfullWindows(const ImGuiContext& context) {
    for (const ImGuiWindow* window : context.Windows)
        if (window->DrawList->_VtxCurrentIdx > std::numeric_limits<ImDrawIdx>::max())
            window->DrawList->_ResetForNewFrame();
}

// Everything is large enough for a finger.
void SetStyle() {
    ImGuiStyle& style = ImGui::GetStyle();
    style.WindowPadding = {8, 8};
    style.FramePadding = {8, 5.5f};
    style.ItemSpacing = {8, 5};
    style.ScrollbarSize = 25;
    style.GrabMinSize = 18;
    style.WindowBorderSize = style.ChildBorderSize = 1;
    style.DisplayWindowPadding = {30, 30};                   // What of a window always stays in reach.
    style.AntiAliasedFill = style.AntiAliasedLines = false;  // A quarter of the points.
    auto& colors = style.Colors;  // Dark, so that all colours of the log can be read.
    colors[ImGuiCol_WindowBg] = {0.08f, 0.09f, 0.11f, 0.97f};
    colors[ImGuiCol_TitleBg] = colors[ImGuiCol_TitleBgActive] = {0.16f, 0.18f, 0.22f, 1};
    colors[ImGuiCol_Button] = colors[ImGuiCol_FrameBg] = {0.2f, 0.22f, 0.27f, 1};
    colors[ImGuiCol_Header] = {0.24f, 0.27f, 0.34f, 1};
    colors[ImGuiCol_HeaderHovered] = colors[ImGuiCol_HeaderActive] = {0.3f, 0.33f, 0.41f, 1};
    colors[ImGuiCol_ButtonHovered] = colors[ImGuiCol_FrameBgHovered] = {0.26f, 0.29f, 0.35f, 1};
}

}  // namespace

// The order of the members matters: CreateContext makes the context current when there is none,
// and the constructor of glyphs_ then puts its fonts into it.
Surface::Surface(Engine::SceneObject& owner)
    : context_(ImGui::CreateContext()), shield_(Shield::Below(owner)) {
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;
    io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;  // Or a window can't have 65,536 points.
    // Or a drag that starts on an empty spot of the content would move the window.
    io.ConfigWindowsMoveFromTitleBarOnly = true;
    io.GetClipboardTextFn = [](void*) {
        // Static, since the library reads the pointer after the function has returned.
        static std::string text;
        text = Engine::Clipboard::Text();
        Glyphs::Current().Need(text);
        return text.c_str();
    };
    io.SetClipboardTextFn = [](void*, const char* text) { Engine::Clipboard::SetText(text); };
    for (auto [theirs, ours] : keys) io.KeyMap[theirs] = static_cast<int>(ours);
    SetStyle();
    Engine::ScreenPicture::drawnLast.Add({this, &Surface::AddTo});
}

Surface::~Surface() {
    Engine::ScreenPicture::drawnLast.Remove({this, &Surface::AddTo});
    // The parent carries the canvas, so both go. If the owner was destroyed first, shield_ is
    // empty.
    if (shield_) shield_->Owner().Parent()->Destroy();
    ImGui::DestroyContext(context_);
}

void Surface::Take(const Touch& touch) const {
    ImGuiIO& io = ImGui::GetIO();
    // From pixels above the lower edge to units below the upper one: with scale 2 and a height of
    // 750, (300, 510) becomes (150, 375 - 255), that is (150, 120).
    io.MousePos = {touch.position.x / scale_, io.DisplaySize.y - touch.position.y / scale_};
    // The button stays so in later frames until another touch changes it, while the library resets
    // the wheel itself.
    io.MouseDown[static_cast<int>(touch.button)] = touch.down;
    io.MouseWheel += touch.wheel.y;
    io.MouseWheelH -= touch.wheel.x;
}

void Surface::Take(const Engine::KeyStroke& stroke) {
    ImGuiIO& io = ImGui::GetIO();
    glyphs_.Need(stroke.text);
    io.AddInputCharactersUTF8(stroke.text.c_str());
    io.KeyShift = stroke.shift;
    io.KeyCtrl = stroke.control;
    if (stroke.key != Key::None) io.KeysDown[static_cast<int>(stroke.key)] = true;
}

// With three deeds the content runs four times in one call, so it must bear being run more than
// once and act on what its controls return.
void Surface::Draw(const char* title, Rect& place, Fit fit, float scale,
                   const std::function<void()>& content) {
    scale_ = scale;
    glyphs_.Prepare(scale);
    ImGuiIO& io = ImGui::GetIO();
    const Rect screen = Engine::ScreenPicture::Area();
    io.DisplaySize = {screen.width / scale, screen.height / scale};
    io.DeltaTime = std::max(Engine::World::Current().time.unscaledStep, shortestStep);
    // The player touched the game last, so a text field has to give up the keys.
    if (!shield_->HasKeys()) ImGui::SetWindowFocus(nullptr);

    // The library knows how the keys and the pointer are, not what they did. So it gets a frame for each
    // deed.
    for (const auto& deed : std::exchange(shield_->deeds, {})) {
        // The deeds were moved out of the shield first, so the list outlives a shield that the
        // content destroys.
        std::visit([this](const auto& known) { Take(known); }, deed);
        DrawWindow(title, place, fit, content);
        ImGui::EndFrame();
        std::ranges::fill(io.KeysDown, false);
        io.KeyShift = io.KeyCtrl = false;
        // The first frame has had the whole step; the others add next to nothing, or the library's
        // clock would run ahead.
        io.DeltaTime = shortestStep;
    }
    // Moving alone leaves no deed, so hovering and dragging are told here.
    if (Engine::Input::Exists()) {
        const Vector2 pointer = Engine::Input::Current().pointer.Position();
        io.MousePos = {pointer.x / scale, (screen.height - pointer.y) / scale};
    }
    DrawWindow(title, place, fit, content);
    EmptyOverfullWindows(*context_);
    ImGui::Render();
    if (!shield_) return;  // The content has ended its owner.

    // Top is y plus height, which is the lower edge when counted from above. At scale 1, {100, 50,
    // 400, 300} on a screen 750 high covers {100, 400, 400, 300}.
    shield_->covered = OnScreen({shownPlace_.x, shownPlace_.y}, {shownPlace_.Right(), shownPlace_.Top()});
    shield_->takesText = io.WantTextInput;
}

void Surface::DrawWindow(const char* title, Rect& place, Fit fit, const std::function<void()>& content) {
    ImGui::NewFrame();
    if (place != shownPlace_) {  // Somebody else moved it.
        ImGui::SetNextWindowPos({place.x, place.y});
        ImGui::SetNextWindowSize({place.width, place.height});
    }
    int flags = ImGuiWindowFlags_NoCollapse | ImGuiWindowFlags_NoResize | ImGuiWindowFlags_NoSavedSettings |
                ImGuiWindowFlags_NoScrollbar | ImGuiWindowFlags_NoScrollWithMouse;
    if (fit == Fit::Content) flags |= ImGuiWindowFlags_AlwaysAutoResize;
    ImGui::PushFont(glyphs_.Of(Engine::FontStyle::Bold));
    ImGui::PushStyleVar(ImGuiStyleVar_WindowPadding,
                        fit == Fit::Content ? ImVec2() : ImGui::GetStyle().WindowPadding);
    ImGui::Begin(title, nullptr, flags);
    // Begin has used both for the window and its title; the content starts with the usual padding
    // and the normal font.
    ImGui::PopStyleVar();
    ImGui::PopFont();
    // If the content sets a width of 350 in a window of 400, place differs from this and is kept;
    // the next frame finds it unlike shownPlace_ and resizes the window.
    const Rect before = place;
    // On an error the destructors of boxes, groups and the like close what was open, so End still
    // meets its Begin.
    try {
        content();
        // After a run that went well, the same error is logged anew.
        lastError_.clear();
    } catch (const std::exception& error) {
        // It may come again in each frame, and would drive everything else out of the log.
        if (std::exchange(lastError_, error.what()) != error.what()) Engine::Log::Exception(error);
    }
    ImVec2 corner = ImGui::GetWindowPos(), size = ImGui::GetWindowSize();
    ImGui::End();
    shownPlace_ = {corner.x, corner.y, size.x, size.y};
    if (place == before) place = shownPlace_;  // Unless the content moved it.
}

Rect Surface::OnScreen(Vector2 upperLeft, Vector2 lowerRight) const {
    Vector2 size = (lowerRight - upperLeft) * scale_;
    return {upperLeft.x * scale_, Engine::ScreenPicture::Area().height - lowerRight.y * scale_, size.x,
            size.y};
}

void Surface::AddTo(Engine::DrawList& list) const {
    const ImDrawData* data = ImGui::GetDrawData();
    // There is no data before the first Render. When the font's picture began anew, the places of
    // the letters in it are wrong, so nothing is drawn until the next Draw has made them again.
    if (!data || !glyphs_.Valid()) return;
    const float height = Engine::ScreenPicture::Area().height;
    std::vector<Engine::Vertex> points;
    std::vector<std::uint32_t> triangles;
    for (int i = 0; i < data->CmdListsCount; ++i) {
        const ImDrawList& from = *data->CmdLists[i];
        for (const ImDrawCmd& command : from.CmdBuffer) {
            if (!command.ElemCount) continue;
            const ImDrawIdx* first = from.IdxBuffer.Data + command.IdxOffset;
            // Numbers 8, 9 and 10 become 0, 1 and 2, and just points 8 to 10 are copied for this
            // command.
            auto [lowest, highest] = std::ranges::minmax(std::span(first, command.ElemCount));
            triangles.assign(first, first + command.ElemCount);
            for (auto& index : triangles) index -= lowest;
            points.clear();
            // Wider than ImDrawIdx, which would wrap after 65,535 and never end the loop.
            for (unsigned k = lowest; k <= highest; ++k) {
                const ImDrawVert& point = from.VtxBuffer[static_cast<int>(command.VtxOffset + k)];
                ImVec4 color = ImGui::ColorConvertU32ToFloat4(point.col);
                points.push_back({{point.pos.x * scale_, height - point.pos.y * scale_},
                                  {color.x, color.y, color.z, color.w},
                                  {point.uv.x, point.uv.y}});
            }
            const ImVec4& clip = command.ClipRect;
            list.Add(points, triangles, glyphs_.Picture(), OnScreen({clip.x, clip.y}, {clip.z, clip.w}));
        }
    }
}

}  // namespace Gui
