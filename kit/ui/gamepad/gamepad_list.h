#pragma once

#include <algorithm>

#include "engine/ui/selectable.h"
#include "kit/ui/gamepad/gamepad_widget.h"
#include "kit/ui/gamepad/stopwatch.h"

namespace BKPublic::UI {

// A scrolling widget among whose items a gamepad moves the selection. Keys go to the selected item first. A
// move off the end of the list goes to the list's own neighbour on that side.
template <class List>
class GamepadList : public GamepadWidget<List> {
protected:
    using Item = Engine::Ref<Engine::SceneObject>;

public:
    BindBtn bindUpBtn = BindBtn::LeftStickUp, bindDownBtn = BindBtn::LeftStickDown;
    BindBtn bindLeftBtn = BindBtn::LeftStickLeft, bindRightBtn = BindBtn::LeftStickRight;
    float interval = 0.3f;           // Seconds between two moves while a key is held.
    bool isSelectEndObject = false;  // Begins with the last item.
    std::vector<PressEvent> eventType{PressEvent::WasPressed, PressEvent::IsPressed};

    const Item& SelectUI() const { return selectUI_; }

    bool InputCallback(std::string_view key, PressEvent type) override {
        if (std::ranges::count(eventType, type) == 0) return false;
        if (auto control = IUIControl::Of(selectUI_); control && control->InputCallback(key, type))
            return true;
        if (!isSelected_ || type == PressEvent::WasReleased) return false;
        if (!IsMove(key)) return this->stickController.Move(key, type);
        if (type == PressEvent::IsPressed && sinceMove_.Seconds() < interval) return true;
        sinceMove_.Restart();
        return MoveItem(key) || this->stickController.Move(key, type);
    }

    void SetSelect(bool select) override {
        // The key that led into the list doesn't go on in it at once.
        if (select && !isSelected_) sinceMove_.Restart();
        isSelected_ = select && this->Owner().Active();
        if (!isSelected_) {
            Choose(nullptr);
            return this->SelectActive(false);
        }
        if (auto touched = ItemWith(Engine::EventSystem::Current().Selected()))
            Choose(touched);
        else if (selectUI_ && selectUI_->Active() && ItemWith(selectUI_))
            Choose(selectUI_);
        else
            Begin();
        // An empty list is selected itself, so that the player gets out of it again.
        if (!selectUI_ && !this->IsSelection()) Engine::EventSystem::Current().Select(this->Itself());
        this->TellSelected(this->Itself());
    }

    // Rows that only hold controls leave the selection to those.
    bool WantsSelection() const override {
        for (std::size_t i = 0; this->Content() && i < this->Content()->Owner().ChildCount(); ++i) {
            const Engine::SceneObject& item = this->Content()->Owner().Child(i);
            if (item.Get<IUIControl>()) return true;
            if (item.GetInside<Engine::Selectable>()) return false;
        }
        return true;
    }

    bool ContainsUI(const Item& uiObject) override {
        return this->Owner().Active() && uiObject &&
               (uiObject == this->Itself() || (WantsSelection() && ItemWith(uiObject)));
    }

    void Fields(auto& io) {
        GamepadWidget<List>::Fields(io);
        io("bindUpBtn", bindUpBtn);
        io("bindDownBtn", bindDownBtn);
        io("bindLeftBtn", bindLeftBtn);
        io("bindRightBtn", bindRightBtn);
        io("interval", interval);
        io("isSelectEndObject", isSelectEndObject);
        io("eventType", eventType);
    }

protected:
    virtual int ItemsPerRow() = 0;
    // By so many items towards the start (-1) or the end (1). False when the list ends there.
    virtual bool TryMoveItem(int offset, int dir) = 0;
    // Selects the item with which the player enters the list, if there is one.
    virtual void Begin() {
        auto items = Items();
        if (isSelectEndObject) std::ranges::reverse(items);
        auto first = std::ranges::find_if(
            items, [](const Item& item) { return item->Active() && IUIControl::Of(item); });
        if (first != items.end()) Choose(*first);
    }
    virtual void Choose(const Item& item) {
        if (selectUI_ != item)
            if (auto before = IUIControl::Of(selectUI_)) before->SetSelect(false);
        selectUI_ = item;
        if (auto control = IUIControl::Of(item))
            control->SetSelect(true);
        else if (item)
            Engine::EventSystem::Current().Select(item);
    }

    bool IsSelected() const { return isSelected_; }
    std::vector<Item> Items() const {
        return this->Content() ? this->Content()->Owner().Children() : std::vector<Item>{};
    }
    // The one that is the object, or whose control contains it.
    Item ItemWith(const Item& uiObject) const {
        Item item = uiObject;
        while (item && (!this->Content() || item->Parent() != &this->Content()->Owner()))
            item = item->Parent();
        auto control = IUIControl::Of(item);
        return (control ? control->ContainsUI(uiObject) : item == uiObject) ? item : nullptr;
    }

private:
    static bool Is(std::string_view key, BindBtn button) { return HandleBind::BtnToString(button) == key; }
    bool IsMove(std::string_view key) const {
        return Is(key, bindUpBtn) || Is(key, bindDownBtn) || Is(key, bindLeftBtn) || Is(key, bindRightBtn);
    }
    bool MoveItem(std::string_view key) {
        if (Is(key, bindUpBtn)) return TryMoveItem(ItemsPerRow(), -1);
        if (Is(key, bindDownBtn)) return TryMoveItem(ItemsPerRow(), 1);
        if (Is(key, bindLeftBtn)) return TryMoveItem(1, -1);
        return Is(key, bindRightBtn) && TryMoveItem(1, 1);
    }

    Item selectUI_;
    bool isSelected_ = false;
    Stopwatch sinceMove_;
};

}  // namespace BKPublic::UI
