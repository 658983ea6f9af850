#include "kit/ui/gamepad/screen_navigation.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/ui/graphic.h"
#include "engine/ui/scroll_rect.h"
#include "engine/ui/slider.h"
#include "kit/ui/gamepad/gamepad_widget.h"

namespace BKPublic::UI {
namespace {

using Engine::Rect;
using Engine::Ref;
using Engine::SceneObject;
using Engine::Vector2;

constexpr int highestLayer = std::numeric_limits<int>::max();
constexpr int lowestLayer = std::numeric_limits<int>::min();
constexpr float repeatSeconds = 0.25f;

// On the screen, in pixels.
Rect OnScreen(const SceneObject& object) {
    auto rect = object.Get<Engine::LayoutRect>();
    if (!rect) return {};
    auto corners = rect->Corners();
    return {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
}

bool CanBeTouched(const Ref<SceneObject>& object) { return object && Engine::Reach().TouchPoint(*object); }

const Ref<SceneObject>& Selected() { return Engine::EventSystem::Current().Selected(); }

// What can be selected around an object: a list rather than the button in it, but each link in a toggle's
// text.
Ref<SceneObject> ControlAround(SceneObject* object) {
    Ref<SceneObject> found;
    for (; object; object = object->Parent()) {
        auto control = object->Get<UIGroup>() ? nullptr : IUIControl::Of(object);
        bool isOne = control || (object->Get<Engine::Selectable>() && !object->Get<Engine::ScrollBar>());
        if (found ? control && control->ContainsUI(found) : isOne) found = object;
    }
    return found;
}

void Select(const Ref<SceneObject>& object) {
    if (auto before = IUIControl::Of(ControlAround(Selected().Get()))) before->SetSelect(false);
    if (auto control = IUIControl::Of(object))
        control->SetSelect(true);
    else
        Engine::EventSystem::Current().Select(object);
    Engine::BringIntoView(*object);
}

bool WantsSelection(const Ref<SceneObject>& object) {
    auto control = object->Get<NavigableControl>();
    return !control || control->WantsSelection();
}

bool IsInGroup(const SceneObject* object) {
    for (; object; object = object->Parent())
        if (auto control = object->Get<NavigableControl>(); control && control->Parent()) return true;
    return false;
}

bool SelectionIsInReach() { return Selected() && Engine::Reach().Includes(*Selected()); }

Ref<SceneObject> ListAround(const SceneObject& object) {
    auto list = object.Parent() ? object.Parent()->GetAbove<Engine::Scroller>() : nullptr;
    return list ? Ref<SceneObject>(dynamic_cast<Engine::Component&>(*list).Owner()) : nullptr;
}

// How many of the lists around the one a way to the other leaves.
int ListsLeft(const SceneObject& from, const SceneObject& to) {
    int left = 0;
    for (auto list = ListAround(from); list && !to.IsInside(*list); list = ListAround(*list)) ++left;
    return left;
}

void Tap(const SceneObject& object) {
    if (object.Get<Engine::Slider>()) return;  // It would jump to its middle.
    auto& events = Engine::EventSystem::Current();
    auto place = Engine::Reach().TouchPoint(object);
    if (!place) return;
    for (bool down : {false, true, false}) events.MovePointer(*place, down);
}

// The right stick moves a text that is longer than its place, as a wheel does.
bool Scroll(std::string_view key) {
    constexpr float notchesPerSecond = 12;
    if (key != "RightStickUp" && key != "RightStickDown") return false;
    const auto& world = Engine::World::Current();
    for (const auto& text : world.FindAll<Engine::ScrollRect>()) {
        if (!CanBeTouched(text->Owner())) continue;
        Engine::PointerEvent turn;
        turn.wheel.y =
            (key == "RightStickUp" ? notchesPerSecond : -notchesPerSecond) * world.time.unscaledStep;
        text->OnWheel(turn);
        return true;
    }
    return false;
}

std::optional<Dir> DirectionOf(std::string_view key) {
    if (!key.starts_with("LeftStick") && !key.starts_with("DPad")) return std::nullopt;
    return key.ends_with("Up")     ? Dir::Up
           : key.ends_with("Down") ? Dir::Down
           : key.ends_with("Left") ? Dir::Left
                                   : Dir::Right;
}

// How far it is from one place to another in that direction, nothing when it lies elsewhere. What lies
// straight ahead comes before all that lies aside, and to the left and right that is only what nearly stands
// in the same row.
std::optional<std::pair<bool, float>> Way(const Rect& from, const Rect& to, Dir dir) {
    bool across = dir == Dir::Left || dir == Dir::Right;
    float sign = dir == Dir::Right || dir == Dir::Up ? 1.0f : -1.0f;
    Vector2 step = to.Center() - from.Center();
    Vector2 gap{std::max({from.x - to.Right(), to.x - from.Right(), 0.0f}),
                std::max({from.y - to.Top(), to.y - from.Top(), 0.0f})};
    if (!across) std::swap(step.x, step.y), std::swap(gap.x, gap.y);
    float ahead = step.x * sign;
    bool isAside = gap.y > 0;
    if (ahead < 1 || (isAside && gap.x == 0) || gap.y > ahead * (across ? 0.5f : 2)) return std::nullopt;
    return std::pair{isAside, ahead + gap.y * 3 + std::abs(step.y) * 0.1f};
}

}  // namespace

void ScreenNavigation::OnEnabled() {
    for (int layer : {highestLayer, lowestLayer}) {
        HandleInputManager::RegistSelect(layer, {this, &ScreenNavigation::SelectSomething});
        HandleInputManager::RegistInput(layer, {this, &ScreenNavigation::Hear});
    }
}

void ScreenNavigation::OnDisabled() {
    for (int layer : {highestLayer, lowestLayer}) {
        HandleInputManager::UnRegistSelect(layer, {this, &ScreenNavigation::SelectSomething});
        HandleInputManager::UnRegistInput(layer, {this, &ScreenNavigation::Hear});
    }
}

// Also what lies around them and has a key of its own, like a row of tabs.
std::vector<ScreenNavigation::Touched> ScreenNavigation::Touchable(const Touched& beside) {
    std::vector<Touched> found;
    const Engine::Reach reach;
    auto isInReach = [&](const SceneObject& object) {
        if (reach.TouchPoint(object)) return true;
        auto list = beside ? ListAround(object) : nullptr;
        return list && beside->IsInside(*list) && reach.Includes(object);
    };
    for (const auto& shown : reach.shown) {
        auto object = shown.takesPointer ? ControlAround(&shown.graphic->Owner()) : nullptr;
        if (!object || std::ranges::count(found, object) > 0) continue;
        auto selectable = object->Get<Engine::Selectable>();
        if ((selectable && !selectable->CanInteract()) || !isInReach(*object)) continue;
        found.push_back(object);
        for (Touched above = object->Parent(); above; above = above->Parent())
            if (std::ranges::count(found, above) == 0 && !WantsSelection(above)) found.push_back(above);
    }
    return found;
}

bool ScreenNavigation::SelectSomething(int layer) {
    if (layer == highestLayer) return false;  // The groups first.
    if (byTouch_ || (Selected() && Selected()->Active())) return true;
    return SelectFirst();
}

bool ScreenNavigation::SelectFirst() {
    Engine::Layout::UpdateCanvases();  // What has just opened gets its place.
    // A button that clears its field goes with the text.
    if (auto around = Selected() ? ControlAround(Selected()->Parent()) : nullptr; CanBeTouched(around)) {
        Select(around);
        return true;
    }
    std::erase_if(covered_, [](const Touched& object) { return !object; });
    auto back = std::ranges::find_if(covered_.rbegin(), covered_.rend(), CanBeTouched);
    auto objects = Touchable();
    auto first = std::ranges::find_if(objects, WantsSelection);
    if (back != covered_.rend()) {
        Select(*back);
        covered_.erase(std::next(back).base(), covered_.end());
    } else if (first != objects.end()) {
        Select(*first);
    } else {
        return false;
    }
    return true;
}

bool ScreenNavigation::Hear(std::string_view key, int layer, PressEvent type) {
    if (layer != highestLayer) return Use(key, type);
    // Whoever comes back from the screen sees first what is selected.
    if (std::exchange(byTouch_, false) && (DirectionOf(key) || key == EventDef::A)) {
        sinceMove_.Restart();
        return true;
    }
    if (IsInGroup(Selected().Get()) && SelectionIsInReach()) return false;
    Use(key, type);
    return true;  // Other groups hear nothing: they may lie below a dialog.
}

bool ScreenNavigation::Use(std::string_view key, PressEvent type) {
    bool pressed = type == PressEvent::WasPressed;
    auto dir = DirectionOf(key);
    // A slanting push counts for one direction.
    if (pressed && dir && !HandleInputManager::JudgeDir(*dir)) return true;
    if (auto control = IUIControl::Of(ControlAround(Selected().Get())); control && SelectionIsInReach()) {
        if (control->InputCallback(key, type)) return true;
        // The d-pad does what the stick does, where it does nothing else.
        if (key.starts_with("DPad") && control->InputCallback("LeftStick" + std::string(key.substr(4)), type))
            return true;
    }
    for (const Touched& object : Touchable())
        if (auto other = IUIControl::Of(object); other && !WantsSelection(object))
            if (other->InputCallback(key, type)) return true;

    if (type == PressEvent::IsPressed && Scroll(key)) return true;

    if (!Selected()) return pressed && SelectFirst();
    if (dir) {
        bool moves = pressed || (type == PressEvent::IsPressed && sinceMove_.Seconds() >= repeatSeconds);
        if (moves && HandleInputManager::JudgeDir(*dir)) Move(*dir);
        return true;
    }
    if (!pressed || key != EventDef::A) return false;
    Tap(*Selected());
    return true;
}

void ScreenNavigation::Move(Dir dir) {
    sinceMove_.Restart();
    const Touched from = Selected(), current = ControlAround(from.Get());
    Touched nearest;
    // First it goes on in the same list.
    std::pair shortest{std::numeric_limits<int>::max(), std::pair{true, 0.0f}};
    for (const Touched& object : Touchable(from)) {
        auto way = Way(OnScreen(*from), OnScreen(*object), dir);
        if (object == current || !WantsSelection(object) || !way) continue;
        std::pair length{ListsLeft(*from, *object), *way};
        if (length >= shortest) continue;
        nearest = object;
        shortest = length;
    }
    if (nearest) Select(nearest);
}

void ScreenNavigation::OnLateFrame(float) {
    if (!Engine::Input::Exists()) return;
    if (Engine::Input::Current().pointer.State(Engine::PointerButton::Left).Pressed()) byTouch_ = true;
    bool shows =
        !byTouch_ && Selected() && HandleInputManager::GetControllerStyle() != BKInputDeviceStyle::Null;
    if (shows) shows = !IsCovered() || SelectFirst();
    if (frame_) ShowFrame(shows);
}

// Whether a dialog has opened above the selection.
bool ScreenNavigation::IsCovered() {
    auto selected = ControlAround(Selected().Get());
    auto before = std::exchange(selected_, selected);
    auto keep = [this](const Touched& object) {
        std::erase(covered_, object);
        covered_.push_back(object);
    };
    // A dialog with a group has taken the selection already.
    if (before && before != selected && !CanBeTouched(before)) keep(before);
    bool covered = !SelectionIsInReach();
    if (covered && selected) keep(selected);
    return covered;
}

void ScreenNavigation::ShowFrame(bool show) {
    bool wasShown = frame_->Owner().ActiveSelf();
    frame_->Owner().SetActive(show);
    if (!show) return;
    constexpr float margin = 8, speed = 25;
    const Engine::LayoutRect& screen = *frame_->Above();
    Rect place = OnScreen(*Selected());
    Vector2 low = screen.FromScreen({place.x, place.y}),
            high = screen.FromScreen({place.Right(), place.Top()});
    Vector2 middle = (low + high) / 2, size = high - low + Vector2{margin, margin} * 2;
    // It keeps up with the selection in a paused game, too.
    float way = wasShown ? 1 - std::exp(-speed * Engine::World::Current().time.unscaledStep) : 1;
    frame_->SetPosition(frame_->Position() + (middle - frame_->Position()) * way);
    frame_->SetSize(frame_->Size() + (size - frame_->Size()) * way);
}

}  // namespace BKPublic::UI
