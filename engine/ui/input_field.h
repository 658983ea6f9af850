#pragma once

#include <string>

#include "engine/ui/label.h"
#include "engine/ui/selectable.h"
#include "engine/ui/widget_event.h"

namespace Engine {

enum class InputContent { Any, WholeNumber, Number, LettersAndDigits, Password };

// A text that the player types. A click gives it the keys; the next one elsewhere ends the typing. Positions
// count UTF-16 units.
class InputField : public Selectable, public ClickHandler, public DragHandler, public KeyHandler {
public:
    WidgetEvent<std::string> onValueChanged;
    WidgetEvent<std::string> onEndEdit;

    const std::string& Text() const { return text_; }
    void SetText(const std::string& text) { Set(text, true); }
    void SetTextSilently(const std::string& text) { Set(text, false); }
    int CharacterLimit() const { return characterLimit_; }  // 0 for none.
    void SetCharacterLimit(int limit) { characterLimit_ = limit; }
    InputContent Content() const { return content_; }
    void SetContent(InputContent content);  // Shows or hides a password at once.
    const Ref<Graphic>& Placeholder() const { return placeholder_; }
    bool IsFocused() const { return focused_; }
    void Focus();
    void EndEdit();

    int Caret() const { return caret_; }
    void SetCaret(int position, bool extendsSelection = false);
    std::string SelectedText() const;

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDeselect() override;
    void OnKey(const KeyPress& press) override;
    void OnTextTyped(const std::string& text) override;
    void OnTextComposed(const std::string& text) override;
    bool TakesText() const override { return focused_; }
    Rect CaretArea() const override;

    void Fields(auto& io) {
        Selectable::Fields(io);
        io("text", text_);
        io("label", label_);
        io("placeholder", placeholder_);
        io("content", content_);
        io("characterLimit", characterLimit_);
        io("multiLine", multiLine_);
        io("readOnly", readOnly_);
        io("onValueChanged", onValueChanged.bindings);
        io("onEndEdit", onEndEdit.bindings);
    }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame(float step) override;

protected:
    // What the field keeps of a text that was typed, pasted or set.
    virtual std::string Allowed(const std::string& text) const { return text; }

private:
    friend class CaretGraphic;

    void Set(const std::string& text, bool tells);
    void OnShortcut(Key key);
    void Replace(int from, int to, const std::string& text);
    std::string Accepted(const std::string& typed) const;
    int Step(int position, int direction) const;
    void StepLine(int direction, bool extendsSelection);
    int Length() const;
    int ShownCaret() const;  // Behind what an input method will type.
    void SetCaretAt(Vector2 screenPoint, bool extendsSelection);
    void ShowText();
    void KeepCaretInSight();

    std::string text_, textBefore_;  // The second one is what Escape brings back.
    std::string composed_;           // What an input method will type shows at the caret already.
    Ref<Label> label_;
    Ref<Graphic> placeholder_, caretGraphic_;
    InputContent content_ = InputContent::Any;
    int characterLimit_ = 0, caret_ = 0, anchor_ = 0;  // The selection lies between the two.
    bool multiLine_ = false, readOnly_ = false, focused_ = false;
    std::optional<float> column_;  // Along which Up and Down lead, also through shorter lines.
    double caretSince_ = 0;
    Vector2 labelPlace_;  // Where the label stands while nobody types.
};

}  // namespace Engine
