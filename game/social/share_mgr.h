#pragma once

#include <string>

#include "engine/scene/scene_object.h"

// The one share dialog that is open. The scripts make it and take it away.
class ShareMgr {
public:
    using Opened = Engine::Delegate<void(Engine::SceneObject& dialog)>;

    // Does nothing while there is one. The name tells the dialog what it shares.
    static void ShowShareDlg(const std::string& dialogName, const std::string& templateName,
                             const Opened& opened);
    static void DestroyShareDlg();

    static inline Engine::Ref<Engine::SceneObject> shareDlg;
};
