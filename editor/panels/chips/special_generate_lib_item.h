#pragma once

#include "editor/level/generate_lib_config.h"
#include "engine/scene/view.h"
#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"

namespace LevelEditor {

// One colour of a special library. The name of its switch is the colour's value.
class SpecialGenerateLibOjbectItem : public Engine::Component {
public:
    void Init(const std::shared_ptr<SpecialGenerateLibConfig>& config);  // Changes nothing of it.

private:
    std::string Color() const { return view->toggle->Owner().Name(); }
    void ShowState();
    void OnToggleHandle(bool isOn);
    void OnWeightEndEditHandle(const std::string& text);
    void OnLimitCountEndEditHandle(const std::string& text);

    struct Parts {
        Engine::SceneObject& row;
        Engine::Ref<Engine::Toggle> toggle = row.GetInside<Engine::Toggle>();
        Engine::Ref<Engine::InputField> weightInputField = row.Need("Weight");
        Engine::Ref<Engine::InputField> limitCountInputField = row.Need("LimitCount");
    };
    mutable Engine::View<Parts> view{*this};
    std::shared_ptr<SpecialGenerateLibConfig> specialLibConfig;
    std::shared_ptr<SpecialGenerateObjectConfig> objectConfig;  // Nothing while the colour is off.
};

// A library that fills one kind of thing. Its row has an entry for each colour.
class SpecialGenerateLibItem : public Engine::Component {
public:
    void Init(const std::shared_ptr<SpecialGenerateLibConfig>& config);

private:
    void OnMaxCountEndEditHandle(const std::string& text);

    struct Parts {
        Engine::SceneObject& row;
        Engine::Ref<Engine::Label> title = row.Need("Title");
        Engine::Ref<Engine::InputField> maxCountInputField = row.Need("MaxCount");
    };
    Engine::View<Parts> view{*this};
    std::shared_ptr<SpecialGenerateLibConfig> specialLibConfig;
};

}  // namespace LevelEditor
