#pragma once

#include "kit/ui/dialogs/dialog_base.h"
#include "kit/ui/walking_paws.h"

namespace BKPublic::UI {

// Keeps the player from pressing anything twice while a server thinks. Each family has a template for it.
class DialogLoading : public WalkingPaws<DialogBase> {
public:
    static constexpr auto prefab = "prefab/loading";
};

}  // namespace BKPublic::UI
