#pragma once

#include "engine/base/delegate.h"

namespace Gui {

// Opens the panel of the game masters. Whoever has one fills it in; until then there is none.
inline Engine::Delegate<void()> openGmPanel;

}  // namespace Gui
