#pragma once

#include "engine/scene/view.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"

namespace LevelEditor {

// Places a boss on the cells that are selected, while the level has any.
class BossSetting : public Engine::Component {
public:
    void Refresh();  // Only shows; no record is changed.

    void OnCreated() override;

private:
    void OnBttnSelectBossClick();
    void OnSelectedBossLibObjectHandle(const std::string& key);
    void OnBttnClearBossClick();
    std::string NameOf(int libId) const;

    struct Parts {
        Engine::SceneObject& setting;
        Engine::Ref<Engine::SceneObject> bttnRoot = setting.Need("Buttons");
        Engine::Ref<Engine::Button> bttnSelectBoss = bttnRoot->Need("SelectBoss");
        Engine::Ref<Engine::Button> bttnClearBoss = bttnRoot->Need("ClearBoss");
    };
    Engine::View<Parts> view{*this};
};

}  // namespace LevelEditor
