#include "bindings/modules.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/event_trigger.h"
#include "engine/ui/fade_group.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/mask.h"
#include "engine/ui/raw_image.h"
#include "engine/ui/scroll_rect.h"
#include "engine/ui/size_fitter.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"

namespace Bindings::Classes {

using namespace Engine;

void engine_widgets(const Lua::Module& global) {
    const Lua::Module engine(global, "Engine");
    engine.Class<LayoutRect, Component>("LayoutRect")
        .Variable<&LayoutRect::AnchorMin, &LayoutRect::SetAnchorMin>("AnchorMin")
        .Variable<&LayoutRect::AnchorMax, &LayoutRect::SetAnchorMax>("AnchorMax")
        .Variable<&LayoutRect::Pivot, &LayoutRect::SetPivot>("Pivot")
        .Variable<&LayoutRect::Size, &LayoutRect::SetSize>("Size")
        .Variable<&LayoutRect::Position, &LayoutRect::SetPosition>("Position")
        .Variable<&LayoutRect::OffsetMin>("OffsetMin")
        .Variable<&LayoutRect::OffsetMax>("OffsetMax")
        .Method<&LayoutRect::SetOffsets>("SetOffsets")
        .Method<&LayoutRect::FillParent>("FillParent")
        .Variable<&LayoutRect::Width, &LayoutRect::SetWidth>("Width")
        .Variable<&LayoutRect::Height, &LayoutRect::SetHeight>("Height")
        .Variable<&LayoutRect::Area>("Area")
        .Method<&LayoutRect::FromScreen>("FromScreen")
        .Method<&LayoutRect::Contains>("Contains")
        .Event<&LayoutRect::sizeChanged>("sizeChanged");

    engine.Class<Widget, Component>("Widget").Variable<&Widget::Frame>("Frame");
    engine.Class<Canvas, Widget>("Canvas")
        .Variable<&Canvas::SortingOrder, &Canvas::SetSortingOrder>("SortingOrder")
        .Variable<&Canvas::Reference, &Canvas::SetReference>("Reference")
        .Variable<&Canvas::Camera, &Canvas::SetCamera>("Camera")
        .Variable<&Canvas::ScaleFactor>("ScaleFactor")
        .Variable<&Canvas::IsRoot>("IsRoot");
    engine.Class<FadeGroup, Widget>("FadeGroup")
        .Variable<&FadeGroup::alpha>("alpha")
        .Variable<&FadeGroup::Interactable, &FadeGroup::SetInteractable>("interactable")
        .Variable<&FadeGroup::takesPointer>("takesPointer")
        .Variable<&FadeGroup::ignoresOuter>("ignoresOuter");
    engine.Class<Mask, Widget>("Mask");

    engine.Class<Graphic, Widget>("Graphic")
        .Variable<&Graphic::Color, &Graphic::SetColor>("Color")
        .Variable<&Graphic::Material, &Graphic::SetMaterial>("Material")
        .Variable<&Graphic::IgnoresPointer, &Graphic::SetIgnoresPointer>("IgnoresPointer");
    engine.Class<Image, Graphic>("Image")
        .Variable<&Image::Sprite, &Image::SetSprite>("Sprite")
        .Variable<&Image::Type, &Image::SetType>("Type")
        .Variable<&Image::KeepsAspect, &Image::SetKeepsAspect>("KeepsAspect")
        .Variable<&Image::FillAmount, &Image::SetFillAmount>("FillAmount")
        .Variable<&Image::FillDirection, &Image::SetFillDirection>("FillDirection")
        .Method<&Image::SetNativeSize>("SetNativeSize");
    engine.Class<RawImage, Graphic>("RawImage")
        .Variable<&RawImage::Texture, &RawImage::SetTexture>("Texture")
        .Variable<&RawImage::Part, &RawImage::SetPart>("Part");
    engine.Class<Label, Graphic>("Label")
        .Variable<&Label::Text, &Label::SetText>("Text")
        .Variable<&Label::Font, &Label::SetFont>("Font")
        .Variable<&Label::FontSize, &Label::SetFontSize>("FontSize")
        .Variable<&Label::FontStyle, &Label::SetFontStyle>("FontStyle")
        .Variable<&Label::Alignment, &Label::SetAlignment>("Alignment")
        .Variable<&Label::LineSpacing, &Label::SetLineSpacing>("LineSpacing")
        .Variable<&Label::Wraps, &Label::SetWraps>("Wraps")
        .Variable<&Label::PreferredWidth>("PreferredWidth")
        .Variable<&Label::PreferredHeight>("PreferredHeight");

    engine.Class<Selectable, Widget>("Selectable")
        .Variable<&Selectable::Interactable, &Selectable::SetInteractable>("Interactable")
        .Variable<&Selectable::IsPressed>("IsPressed")
        .Method<&Selectable::Select>("Select");
    engine.Class<Button, Selectable>("Button").Event<&Button::onClick>("onClick");
    engine.Class<Toggle, Selectable>("Toggle")
        .Variable<&Toggle::IsOn, &Toggle::SetIsOn>("IsOn")
        .Method<&Toggle::SetIsOnSilently>("SetIsOnSilently")
        .Variable<&Toggle::Group, &Toggle::SetGroup>("Group")
        .Event<&Toggle::onValueChanged>("onValueChanged");
    engine.Class<ToggleGroup, Component>("ToggleGroup")
        .Variable<&ToggleGroup::allowSwitchOff>("allowSwitchOff")
        .Variable<&ToggleGroup::Chosen>("Chosen")
        .Method<&ToggleGroup::SwitchAllOff>("SwitchAllOff");
    engine.Class<Slider, Selectable>("Slider")
        .Variable<&Slider::Value, &Slider::SetValue>("Value")
        .Method<&Slider::SetValueSilently>("SetValueSilently")
        .Variable<&Slider::Least, &Slider::SetLeast>("Least")
        .Method<&Slider::SetLeastSilently>("SetLeastSilently")
        .Variable<&Slider::Most, &Slider::SetMost>("Most")
        .Method<&Slider::SetMostSilently>("SetMostSilently")
        .Event<&Slider::onValueChanged>("onValueChanged");
    engine.Class<ScrollBar, Selectable>("ScrollBar")
        .Variable<&ScrollBar::Value, &ScrollBar::SetValue>("Value")
        .Method<&ScrollBar::SetValueSilently>("SetValueSilently")
        .Variable<&ScrollBar::Size, &ScrollBar::SetSize>("Size")
        .Event<&ScrollBar::onValueChanged>("onValueChanged");
    engine.Class<InputField, Selectable>("InputField")
        .Variable<&InputField::Text, &InputField::SetText>("Text")
        .Method<&InputField::SetTextSilently>("SetTextSilently")
        .Variable<&InputField::CharacterLimit, &InputField::SetCharacterLimit>("CharacterLimit")
        .Variable<&InputField::IsFocused>("IsFocused")
        .Method<&InputField::Focus>("Focus")
        .Method<&InputField::EndEdit>("EndEdit")
        .Event<&InputField::onValueChanged>("onValueChanged")
        .Event<&InputField::onEndEdit>("onEndEdit");
    engine.Class<Dropdown, Selectable>("Dropdown")
        .Variable<&Dropdown::Value, &Dropdown::SetValue>("Value")
        .Method<&Dropdown::SetValueSilently>("SetValueSilently")
        .Variable<&Dropdown::Options, &Dropdown::SetOptions>("Options")
        .Method<&Dropdown::AddOption>("AddOption")
        .Method<&Dropdown::ClearOptions>("ClearOptions")
        .Method<&Dropdown::Show>("Show")
        .Method<&Dropdown::Hide>("Hide")
        .Event<&Dropdown::onValueChanged>("onValueChanged");

    engine.Class<ScrollRect, Widget>("ScrollRect")
        .Variable<&ScrollRect::Content, &ScrollRect::SetContent>("Content")
        .Variable<&ScrollRect::Viewport, &ScrollRect::SetViewport>("Viewport")
        .Variable<&ScrollRect::horizontal>("horizontal")
        .Variable<&ScrollRect::vertical>("vertical")
        .Variable<&ScrollRect::movement>("movement")
        .Variable<&ScrollRect::inertia>("inertia")
        .Variable<&ScrollRect::Position, &ScrollRect::SetPosition>("Position")
        .Variable<&ScrollRect::Velocity>("Velocity")
        .Method<&ScrollRect::StopMovement>("StopMovement")
        .Event<&ScrollRect::onValueChanged>("onValueChanged");
    engine.Class<SizeFitter, Widget>("SizeFitter")
        .Variable<&SizeFitter::Horizontal, &SizeFitter::SetHorizontal>("Horizontal")
        .Variable<&SizeFitter::Vertical, &SizeFitter::SetVertical>("Vertical");
    engine.Class<LayoutGroup, Widget>("LayoutGroup")
        .Variable<&LayoutGroup::Alignment, &LayoutGroup::SetAlignment>("Alignment");
    engine.Class<LineLayout, LayoutGroup>("LineLayout")
        .Variable<&LineLayout::Spacing, &LineLayout::SetSpacing>("Spacing");
    engine.Class<RowLayout, LineLayout>("RowLayout");
    engine.Class<ColumnLayout, LineLayout>("ColumnLayout");
    engine.Class<GridLayout, LayoutGroup>("GridLayout")
        .Variable<&GridLayout::CellSize, &GridLayout::SetCellSize>("CellSize")
        .Variable<&GridLayout::Spacing, &GridLayout::SetSpacing>("Spacing")
        .Variable<&GridLayout::ConstraintCount, &GridLayout::SetConstraintCount>("ConstraintCount");
    engine.Class<LayoutElement, Widget>("LayoutElement")
        .Variable<&LayoutElement::PreferredWidth, &LayoutElement::SetPreferredWidth>("PreferredWidth")
        .Variable<&LayoutElement::PreferredHeight, &LayoutElement::SetPreferredHeight>("PreferredHeight")
        .Variable<&LayoutElement::IgnoresLayout, &LayoutElement::SetIgnoresLayout>("IgnoresLayout");

    engine.Class<PointerEvent>("PointerEvent")
        .ReadOnly<&PointerEvent::button>("button")
        .ReadOnly<&PointerEvent::time>("time")
        .ReadOnly<&PointerEvent::position>("position")
        .ReadOnly<&PointerEvent::pressPosition>("pressPosition")
        .ReadOnly<&PointerEvent::delta>("delta")
        .ReadOnly<&PointerEvent::hovered>("hovered")
        .ReadOnly<&PointerEvent::pressed>("pressed")
        .ReadOnly<&PointerEvent::dragged>("dragged")
        .ReadOnly<&PointerEvent::dragging>("dragging")
        .Method<&PointerEvent::Use>("Use");
    engine.Class<EventTrigger, Component>("EventTrigger")
        .Event<&EventTrigger::onPointerEnter>("onPointerEnter")
        .Event<&EventTrigger::onPointerLeave>("onPointerLeave")
        .Event<&EventTrigger::onPointerDown>("onPointerDown")
        .Event<&EventTrigger::onPointerUp>("onPointerUp")
        .Event<&EventTrigger::onPointerClick>("onPointerClick")
        .Event<&EventTrigger::onBeginDrag>("onBeginDrag")
        .Event<&EventTrigger::onDrag>("onDrag")
        .Event<&EventTrigger::onEndDrag>("onEndDrag");

    engine.Enum<ImageType>("ImageType");
    engine.Enum<FillDirection>("FillDirection");
    engine.Enum<FontStyle>("FontStyle");
    engine.Enum<Alignment>("Alignment");
    engine.Enum<Fit>("Fit");
    engine.Enum<MovementType>("MovementType");
    engine.Enum<PointerButton>("PointerButton");
}

}  // namespace Bindings::Classes
