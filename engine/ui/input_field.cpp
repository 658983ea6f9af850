/*
 * Lets the player edit a text, with a caret, a selection and the preview of an input method. Typed
 * and pasted text goes through OnTextTyped, Accepted and Replace into Set, which stores it, shows
 * it and tells listeners; SetText enters at Set and so skips the checks of Accepted. Typing needs
 * Focus first, which remembers the text for Escape and the label's place for EndEdit. The label
 * shows the text with the preview inside it, so behind the caret its positions differ from those
 * in text_ during composing. CaretGraphic draws from the same fields.
 */
#include "engine/ui/input_field.h"

#include "engine/base/text.h"
#include "engine/device/clipboard.h"
#include "engine/scene/world.h"

namespace Engine {

// Draws the selection and the caret over the field's text.
class CaretGraphic : public Graphic {
public:
    Ref<InputField> field;

    void FillMesh(Mesh& mesh) override {
        if (!field || !field->label_ || !field->focused_) return;
        const TextLayout& text = field->label_->Characters();
        if (text.Characters().empty()) return;
        // The layout measures in pixels and the mesh in units of the rectangle, so each measure is
        // multiplied by this.
        float unit = 1 / PixelsPerUnit();
        int last = static_cast<int>(text.Characters().size()) - 1;
        int from = std::min({field->caret_, field->anchor_, last});
        int to = std::min(std::max(field->caret_, field->anchor_), last);
        auto add = [&](int line, float left, float right, float share, Engine::Color color) {
            const TextLine& row = text.Lines()[static_cast<std::size_t>(line)];
            mesh.AddRectangle({left * unit, (row.top - row.height) * unit, (right - left) * unit,
                               row.height * share * unit},
                              {}, color);
        };
        auto mark = [&](int begin, int end, float share, Engine::Color color) {
            for (int i = begin; i < end; ++i) {
                const TextCharacter& character = text.Characters()[static_cast<std::size_t>(i)];
                add(text.LineOf(i), character.left, character.left + character.width, share, color);
            }
        };
        const int caret = std::min(field->ShownCaret(), last);
        mark(from, to, 1, {0.35f, 0.6f, 1, 0.4f});
        mark(field->caret_, caret, 0.06f, field->label_->Color());  // Under what isn't typed yet.
        // SetCaret restarts this count, so the caret shows for half a second after each move: at
        // 0.3 seconds the doubled time is cut to 0, at 0.7 to 1, which is odd and leaves the caret
        // out.
        double shown = World::Current().time.unscaledSinceStart - field->caretSince_;
        if (static_cast<int>(shown * 2) % 2) return;  // It blinks once a second.
        float left = text.Characters()[static_cast<std::size_t>(caret)].left;
        add(text.LineOf(caret), left, left + std::max(1.0f, std::round(2 / unit)), 1, field->label_->Color());
    }
};

int InputField::Length() const { return static_cast<int>(Utf16Length(text_)); }
int InputField::ShownCaret() const { return caret_ + static_cast<int>(Utf16Length(composed_)); }

void InputField::Set(const std::string& text, bool tells) {
    // Allowed sees the whole text here but just the inserted piece in Replace, so an override must
    // cope with both. A single line loses its line breaks: "a\r\nb" becomes "ab".
    std::string accepted = Allowed(multiLine_ ? text : ReplaceAll(ReplaceAll(text, "\r", ""), "\n", ""));
    if (characterLimit_ > 0) accepted = Utf16Substr(accepted, 0, static_cast<std::size_t>(characterLimit_));
    // An unchanged text tells nobody, so a listener may set the text it was just given without
    // being called again, as long as Allowed leaves that text alone.
    if (accepted == text_) return;
    text_ = std::move(accepted);
    caret_ = std::min(caret_, Length());
    anchor_ = std::min(anchor_, Length());
    ShowText();
    if (tells) onValueChanged(text_);
}

void InputField::ShowText() {
    const auto caret = static_cast<std::size_t>(caret_);
    // The preview stands at the caret without entering text_: "abcd" with the caret at 2 and "x"
    // composed shows "abxcd".
    const std::string shown = Utf16Substr(text_, 0, caret) + composed_ + Utf16Substr(text_, caret);
    if (label_) {
        label_->SetReadsTags(false);
        // One star for each UTF-16 unit, not for each character, so that caret positions also fit
        // the hidden text.
        label_->SetText(content_ == InputContent::Password ? std::string(Utf16Length(shown), '*') : shown);
    }
    if (placeholder_) placeholder_->SetEnabled(shown.empty());
    if (caretGraphic_) caretGraphic_->MarkVertices();
}

void InputField::SetContent(InputContent content) {
    content_ = content;
    ShowText();
}

std::string InputField::Accepted(const std::string& typed) const {
    std::u32string accepted;
    for (char32_t c : ToUtf32(typed)) {
        bool digit = c >= U'0' && c <= U'9';
        bool letter = (c >= U'a' && c <= U'z') || (c >= U'A' && c <= U'Z');
        // A minus must come first: "12-3" typed into an empty number field becomes "123".
        bool sign = c == U'-' && accepted.empty() && std::min(caret_, anchor_) == 0;
        bool fits = c >= U' ' || (multiLine_ && c == U'\n');
        if (content_ == InputContent::WholeNumber) fits = digit || sign;
        // "1.2.3" typed into an empty field becomes "1.23", as the second point finds the first in
        // accepted.
        if (content_ == InputContent::Number)
            fits = digit || sign || (c == U'.' && !text_.contains('.') && !accepted.contains(U'.'));
        if (content_ == InputContent::LettersAndDigits) fits = digit || letter;
        if (fits) accepted += c;
    }
    return ToUtf8(accepted);
}

void InputField::Replace(int from, int to, const std::string& text) {
    if (readOnly_) return;
    auto start = static_cast<std::size_t>(from), end = static_cast<std::size_t>(to);
    std::string inserted = Allowed(text);
    if (characterLimit_ > 0) {
        // What is replaced makes room: with a limit of 10 and a length of 9, replacing 3 units
        // leaves room for 4. Cutting the insertion here keeps Set from cutting the end of the text
        // instead.
        int room = std::max(0, characterLimit_ - Length() + to - from);
        inserted = Utf16Substr(inserted, 0, static_cast<std::size_t>(room));
    }
    std::string changed = Utf16Substr(text_, 0, start) + inserted + Utf16Substr(text_, end);
    // Moved before Set, because ShowText and the listeners that Set calls already use the caret.
    caret_ = anchor_ = from + static_cast<int>(Utf16Length(inserted));
    int place = caret_;
    Set(changed, true);
    if (text_ == changed) SetCaret(place);  // Unless a listener set something else.
}

void InputField::Focus() {
    if (focused_ || !CanInteract()) return;
    Select();
    focused_ = true;
    textBefore_ = text_;
    if (label_) labelPlace_ = label_->Frame().Position();
    // Made at the first focus and then kept; without focus its mesh stays empty. As a child of the
    // label with the same pivot, it can use the label's coordinates and moves along when the text
    // is shifted.
    if (!caretGraphic_ && label_) {
        SceneObject& object = SceneObject::Create("Caret", &label_->Owner());
        auto& area = object.Add<LayoutRect>();
        area.SetPivot(label_->Frame().Pivot());
        area.FillParent();
        auto& caret = object.Add<CaretGraphic>();
        caret.field = this;
        caret.SetIgnoresPointer(true);
        caretGraphic_ = caret;
    }
    SetCaret(Length());
}

void InputField::EndEdit() {
    // Enter, Escape, deselecting and disabling all lead here, sometimes one after the other. The
    // exchange lets just the first through, so onEndEdit is called once for each editing. It also
    // clears the flag before listeners run, so one of them may call Focus again.
    if (!std::exchange(focused_, false)) return;
    composed_.clear();
    if (label_) label_->Frame().SetPosition(labelPlace_);
    ShowText();
    onEndEdit(text_);
}

void InputField::SetCaret(int position, bool extendsSelection) {
    column_.reset();
    caret_ = std::clamp(position, 0, Length());
    if (!extendsSelection) anchor_ = caret_;
    caretSince_ = World::Current().time.unscaledSinceStart;
    if (caretGraphic_) caretGraphic_->MarkVertices();
}

std::string InputField::SelectedText() const {
    int from = std::min(caret_, anchor_), to = std::max(caret_, anchor_);
    return Utf16Substr(text_, static_cast<std::size_t>(from), static_cast<std::size_t>(to - from));
}

// Never between the two units of one character.
int InputField::Step(int position, int direction) const {
    std::u16string text = ToUtf16(text_);
    int next = std::clamp(position + direction, 0, static_cast<int>(text.size()));
    // True for the second half of a surrogate pair. If a pair fills units 1 and 2, a step right
    // from 1 goes on to 3, and a step left from 3 goes on to 1.
    bool inside = next > 0 && next < static_cast<int>(text.size()) &&
                  (text[static_cast<std::size_t>(next)] & 0xfc00) == 0xdc00;
    return inside ? next + direction : next;
}

// Beyond the first and the last line lie the ends of the text.
void InputField::StepLine(int direction, bool extendsSelection) {
    int place = direction < 0 ? 0 : Length();
    // SetCaret forgets the column, so a copy is kept and put back at the end. From 80 pixels
    // through a line that ends at 30, the next step aims at 80 again.
    auto column = column_;
    if (label_ && !label_->Characters().Characters().empty()) {
        const TextLayout& text = label_->Characters();
        int caret = std::min(caret_, static_cast<int>(text.Characters().size()) - 1);
        int line = text.LineOf(caret) + direction;
        if (!column) column = text.Characters()[static_cast<std::size_t>(caret)].left;
        if (line >= 0 && line < static_cast<int>(text.Lines().size())) {
            const TextLine& next = text.Lines()[static_cast<std::size_t>(line)];
            place = text.CharacterAt({*column, next.top - next.height / 2});
        }
    }
    SetCaret(place, extendsSelection);
    column_ = column;
}

void InputField::SetCaretAt(Vector2 screenPoint, bool extendsSelection) {
    // During composing the label holds characters that text_ lacks, so a place in the label is no
    // position in the text.
    if (!focused_ || !label_ || !composed_.empty()) return;
    Vector2 place = label_->Frame().FromScreen(screenPoint) * label_->PixelsPerUnit();
    SetCaret(label_->Characters().CharacterAt(place), extendsSelection);
}

void InputField::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    SetCaretAt(event.position, false);
}

void InputField::OnPointerClick(PointerEvent& event) {
    // With focus, OnPointerDown has placed the caret already, and going on would undo a selection
    // made by dragging. Without focus that press did nothing, so the caret is set here, after
    // Focus has put it at the end.
    if (event.button != PointerButton::Left || focused_) return;
    Focus();
    SetCaretAt(event.pressPosition, false);
}

void InputField::OnDrag(PointerEvent& event) { SetCaretAt(event.position, true); }

void InputField::OnDeselect() {
    Selectable::OnDeselect();
    EndEdit();
}

void InputField::OnTextTyped(const std::string& text) {
    // Takes the preview away first, or the final text would stand beside it.
    OnTextComposed("");
    if (focused_) Replace(std::min(caret_, anchor_), std::max(caret_, anchor_), Accepted(text));
}

void InputField::OnTextComposed(const std::string& text) {
    if (!focused_ || readOnly_ || text == composed_) return;
    // The preview replaces the selection, as typing does. From here on caret and anchor are equal,
    // so the selection isn't drawn over the preview.
    if (caret_ != anchor_) Replace(std::min(caret_, anchor_), std::max(caret_, anchor_), "");
    composed_ = text;
    ShowText();
}

Rect InputField::CaretArea() const {
    if (!label_ || label_->Characters().Characters().empty()) return {};
    const TextLayout& text = label_->Characters();
    const int caret = std::min(ShownCaret(), static_cast<int>(text.Characters().size()) - 1);
    const TextLine& line = text.Lines()[static_cast<std::size_t>(text.LineOf(caret))];
    const float unit = 1 / label_->PixelsPerUnit();
    const float left = text.Characters()[static_cast<std::size_t>(caret)].left * unit;
    const Transform& place = label_->Owner().transform;
    // Both ends of the caret go from the label's units to the world; the width is fixed at 1.
    const Vector3 low = place.ToWorld({left, (line.top - line.height) * unit, 0}),
                  high = place.ToWorld({left, line.top * unit, 0});
    return {low.x, low.y, 1, high.y - low.y};
}

void InputField::OnKey(const KeyPress& press) {
    if (!focused_) {
        // EndEdit doesn't deselect the field, so after Enter has ended the typing, another Enter
        // can start it again.
        if (press.key == Key::Enter) Focus();
        return;
    }
    if (press.control) return OnShortcut(press.key);
    int from = std::min(caret_, anchor_), to = std::max(caret_, anchor_);
    bool selects = press.shift, selected = from < to;
    switch (press.key) {
        case Key::Left:
            // Without Shift, a selection collapses to its edge instead of moving on: from 2 to 5,
            // Left goes to 2 and Right to 5.
            return SetCaret(selected && !selects ? from : Step(caret_, -1), selects);
        case Key::Right:
            return SetCaret(selected && !selects ? to : Step(caret_, 1), selects);
        case Key::Up:
            return StepLine(-1, selects);
        case Key::Down:
            return StepLine(1, selects);
        case Key::Home:
            return SetCaret(0, selects);
        case Key::End:
            return SetCaret(Length(), selects);
        case Key::Backspace:
            // At the start, Step stays at 0, so the range is empty and Set finds nothing changed.
            return Replace(selected ? from : Step(from, -1), to, "");
        case Key::Delete:
            return Replace(from, selected ? to : Step(to, 1), "");
        case Key::Enter:
            // The line break passes through Accepted as well, so a field for numbers drops it even
            // with several lines.
            return multiLine_ ? OnTextTyped("\n") : EndEdit();
        case Key::Escape:
            // Comes before EndEdit, so that onEndEdit is given the old text.
            SetText(textBefore_);
            return EndEdit();
        default:
            return;
    }
}

void InputField::OnShortcut(Key key) {
    // A password isn't copied or cut. In a read-only field X still copies, but Replace leaves the
    // text as it is.
    bool mayLeave = caret_ != anchor_ && content_ != InputContent::Password;
    if (key == Key::A) {
        anchor_ = 0;
        SetCaret(Length(), true);
    }
    if ((key == Key::C || key == Key::X) && mayLeave) Clipboard::SetText(SelectedText());
    if (key == Key::X && mayLeave) Replace(std::min(caret_, anchor_), std::max(caret_, anchor_), "");
    // Pasting counts as typing, so the content type and the limit hold for it, too.
    if (key == Key::V) OnTextTyped(Clipboard::Text());
}

void InputField::OnEnabled() {
    Selectable::OnEnabled();
    // Fields hands text_ to io without Set, so the label and the placeholder are brought up to
    // date here.
    ShowText();
}

void InputField::OnDisabled() {
    Selectable::OnDisabled();
    EndEdit();
}

void InputField::OnLateFrame(float) {
    if (!focused_) return;
    // Blinking changes nothing that Refresh compares, so the mesh has to be marked in each frame.
    if (caretGraphic_) caretGraphic_->MarkVertices();
    KeepCaretInSight();
}

// A text that is longer than its field moves along under the mask.
void InputField::KeepCaretInSight() {
    if (multiLine_ || !label_ || label_->Characters().Characters().empty()) return;
    const auto& characters = label_->Characters().Characters();
    auto place = std::min(static_cast<std::size_t>(ShownCaret()), characters.size() - 1);
    LayoutRect& text = label_->Frame();
    auto window = text.Above();
    if (!window) return;
    // Adding the label's local position puts the caret in the coordinates of the rectangle above,
    // where its edges can be compared with it.
    float margin = 4,
          caret = characters[place].left / label_->PixelsPerUnit() + text.Owner().transform.localPosition.x;
    float left = window->Area().x + margin, right = window->Area().Right() - margin;
    float width = (characters.back().left - characters.front().left) / label_->PixelsPerUnit();
    // In a window from -100 to 100 the caret may stand between -96 and 96: at 120 the text moves
    // by -24, at -110 by 14, and in between it stays.
    float shift = width <= right - left ? labelPlace_.x - text.Position().x  // It fits: back to its place.
                  : caret > right       ? right - caret
                  : caret < left        ? left - caret
                                        : 0;
    if (shift != 0) text.SetPosition(text.Position() + Vector2{shift, 0});
}

}  // namespace Engine
