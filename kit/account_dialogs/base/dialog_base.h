#pragma once

#include "engine/scene/view.h"
#include "engine/ui/input_field.h"
#include "kit/foundation/text_map.h"
#include "kit/ui/dialogs/dialog_base.h"
#include "kit/ui/pub_text.h"
#include "kit/ui/pub_toggle.h"

namespace BKPublic::DaDed::Vessel::UI {

using BKPublic::UI::DialogBase;
using BKPublic::UI::PanelBase;
using BKPublic::UI::PubButton;
using BKPublic::UI::PubText;
using BKPublic::UI::PubToggle;
using BKPublic::UI::Rewire;
using Engine::InputField;
using Engine::Ref;
using Engine::SceneObject;
using QLDialogBehavior = BKPublic::UI::UIBehavior;

}  // namespace BKPublic::DaDed::Vessel::UI
