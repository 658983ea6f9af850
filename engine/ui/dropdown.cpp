#include "engine/ui/dropdown.h"

#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_rect.h"
#include "engine/ui/toggle.h"

namespace Engine {
namespace {

// Above whatever else is open.
constexpr int listOrder = 30000;

}  // namespace

void Dropdown::Set(int value, bool tells) {
    value = std::clamp(value, 0, std::max(0, static_cast<int>(options_.size()) - 1));
    if (std::exchange(value_, value) == value) return;
    ShowCaption();
    if (tells) onValueChanged(value_);
}

void Dropdown::ShowOther(std::string text) {
    other_ = std::move(text);
    value_ = -1;
    ShowCaption();
}

void Dropdown::SetOptions(std::vector<std::string> options) {
    options_ = std::move(options);
    other_.clear();
    value_ = std::clamp(value_, 0, std::max(0, static_cast<int>(options_.size()) - 1));
    ShowCaption();
}

void Dropdown::AddOption(const std::string& option) {
    options_.push_back(option);
    ShowCaption();
}

void Dropdown::ClearOptions() {
    options_.clear();
    other_.clear();
    value_ = 0;
    ShowCaption();
}

void Dropdown::ShowCaption() {
    auto value = static_cast<std::size_t>(value_);
    if (caption_) caption_->SetText(value < options_.size() ? CaptionFor(options_[value]) : other_);
}

void Dropdown::Show() {
    auto canvas = Canvas::RootOf(Owner());
    if (list_ || !Running() || !template_ || !canvas) return;
    SceneObject& list = template_->Clone(&Owner());
    list.SetName("Dropdown List");
    list.SetActive(true);
    list.GetOrAdd<Canvas>().SetSortingOrder(listOrder);
    list_ = list;
    FillList(list.GetOrAdd<LayoutRect>());

    // A tap beside the list closes it.
    SceneObject& blocker = SceneObject::Create("Blocker", &canvas->Owner());
    blocker.Add<LayoutRect>().FillParent();
    blocker.Add<Canvas>().SetSortingOrder(listOrder - 1);
    blocker.Add<Image>().SetColor({0, 0, 0, 0});
    blocker.Add<Button>().onClick.Add({this, &Dropdown::Hide});
    blocker_ = blocker;
}

void Dropdown::FillList(LayoutRect& list) {
    auto& content = list.Owner().Need<LayoutRect>("Viewport/Content");
    auto& item = list.Owner().Need<LayoutRect>("Viewport/Content/Item");
    float height = item.Height();
    for (std::size_t i = 0; i < options_.size(); ++i) {
        SceneObject& option = item.Owner().Clone(&content.Owner());
        option.SetName("Item " + std::to_string(i) + ": " + options_[i]);
        if (auto label = option.GetInside<Label>(Inactive::Include)) label->SetText(options_[i]);
        auto& rect = option.GetOrAdd<LayoutRect>();
        rect.SetAnchors({rect.AnchorMin().x, 1}, {rect.AnchorMax().x, 1});
        rect.SetSize({rect.Size().x, height});
        rect.SetPosition({rect.Position().x, -height * (static_cast<float>(i) + 1 - rect.Pivot().y)});
        option.SetActive(true);
        auto& toggle = option.Need<Toggle>("");
        int value = static_cast<int>(i);
        toggle.SetIsOnSilently(value == value_);
        toggle.onValueChanged.Add([self = Ref<Dropdown>(this), value](bool) {
            self->Hide();
            self->SetValue(value);
            if (self) self->onPicked(value);
        });
    }
    item.Owner().SetActive(false);

    float length = height * static_cast<float>(options_.size());
    float frame = list.Height() - content.Above()->Height();
    content.SetHeight(length);
    list.SetHeight(std::min(list.Height(), length + frame));
    if (list.Corners()[0].y < 0)  // No room below: it opens upwards.
        list.SetPosition(list.Position() + Vector2{0, list.Height() + Frame().Height()});
    if (auto scroll = list.Owner().Get<ScrollRect>(); scroll && options_.size() > 1)
        scroll->SetPosition(
            {0, 1 - static_cast<float>(std::max(0, value_)) / static_cast<float>(options_.size() - 1)});
}

void Dropdown::Hide() {
    if (auto list = std::exchange(list_, nullptr)) list->DestroyNow();
    if (auto blocker = std::exchange(blocker_, nullptr)) blocker->DestroyNow();
}

void Dropdown::OnPointerClick(PointerEvent& event) {
    if (event.button == PointerButton::Left && CanInteract()) Show();
}

void Dropdown::OnKey(const KeyPress& press) {
    if (press.key == Key::Enter && CanInteract()) Show();
    if (press.key == Key::Escape) Hide();
}

void Dropdown::OnEnabled() {
    Selectable::OnEnabled();
    ShowCaption();
}

void Dropdown::OnDisabled() {
    Selectable::OnDisabled();
    Hide();
}

}  // namespace Engine
