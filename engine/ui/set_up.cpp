/*
 * Connects the widgets with the rest of the engine in a single call. Camera gets the function that
 * draws the layout, and Input one that finds the caret. The component classes are registered in
 * the same place, among them ToggleGroup, which is no widget itself.
 */
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/cover_fitter.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/event_system.h"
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

namespace SetUp {

void engine_ui() {
    using namespace Engine;
    Camera::drawWidgets = &Layout::DrawFor;
    // Asks for the current EventSystem at each call, so it does not hold on to the one that exists
    // during set-up.
    Input::caret = [] { return EventSystem::Current().CaretArea(); };
    ComponentClass::Register<LayoutRect, Canvas, FadeGroup, Mask, Image, RawImage, Label, Button, Toggle,
                             ToggleGroup, Slider, ScrollBar, ScrollRect, Dropdown, InputField, EventTrigger,
                             LayoutElement, RowLayout, ColumnLayout, GridLayout, SizeFitter, CoverFitter>();
}

}  // namespace SetUp
