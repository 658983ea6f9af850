#pragma once

#include <string>
#include <vector>

#include "engine/ui/label.h"
#include "engine/ui/selectable.h"
#include "engine/ui/widget_event.h"

namespace Engine {

// Lets the player choose one of several texts from a list that opens below it. The list is a copy of a
// template with the children "Viewport/Content/Item", where the item has a Toggle and a Label. While it is
// open it is the child "Dropdown List", with an "Item 0: Text" for each option.
class Dropdown : public Selectable, public ClickHandler, public KeyHandler {
public:
    WidgetEvent<int> onValueChanged;
    Event<int> onPicked;  // From the list, also the option that was chosen before.

    int Value() const { return value_; }
    void SetValue(int value) { Set(value, true); }
    void SetValueSilently(int value) { Set(value, false); }
    // What is chosen is none of the options: its value is -1 until one is picked.
    void ShowOther(std::string text);
    const std::vector<std::string>& Options() const { return options_; }
    void SetOptions(std::vector<std::string> options);
    void AddOption(const std::string& option);
    void ClearOptions();  // Its value becomes 0 again.

    const Ref<Label>& Caption() const { return caption_; }  // Shows the option that was chosen.
    void ShowCaption();                                     // Again, after something else was written there.

    void Show();
    void Hide();
    bool IsOpen() const { return static_cast<bool>(list_); }

    void OnPointerClick(PointerEvent& event) override;
    void OnKey(const KeyPress& press) override;

    void Fields(auto& io) {
        Selectable::Fields(io);
        io("options", options_);
        io("value", value_);
        io("caption", caption_);
        io("list", template_);
        io("onValueChanged", onValueChanged.bindings);
    }
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // What stands for the option while the list is closed.
    virtual std::string CaptionFor(const std::string& option) const { return option; }

private:
    void Set(int value, bool tells);
    void FillList(LayoutRect& list);

    std::vector<std::string> options_;
    std::string other_;
    int value_ = 0;
    Ref<Label> caption_;
    Ref<SceneObject> template_, list_, blocker_;
};

}  // namespace Engine
