#pragma once

#include "engine/scene/scene_object.h"

namespace BKPublic::UI {

// Base of the kit's panels. PanelManger adds it to a copy of the panel's template and opens and closes it.
// Override the hooks below.
class PanelController : public Engine::Component {
public:
    bool IsInit = false, IsOpened = false;

    virtual void Open();
    virtual void Close();
    virtual void InitComponent();

    virtual void OnInitComponent() {}  // Once, before it is shown for the first time.
    virtual void OnOpen() {}
    virtual void OnClose() {}
};

}  // namespace BKPublic::UI
