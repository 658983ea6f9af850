#pragma once

#include "editor/level/catalogue_config.h"
#include "editor/panels/shared/property_item_ui_array.h"
#include "engine/scene/view.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"

namespace LevelEditor {

// Shows one property of an object and lets the designer change it. Each kind takes a copy of its description,
// whose `value` is what it shows.
class PropertyItem : public Engine::Component {
public:
    Engine::Delegate<void(PropertyItem&)> OnValueChanged;

    virtual std::string GetKey() const { return ""; }
    virtual std::string GetValue() const { return ""; }

protected:
    void OnValueChangedHandle() {
        if (OnValueChanged) OnValueChanged(*this);
    }
};

class PropertyItem_Enum : public PropertyItem {
public:
    const PropertyConfig_Enum& config() const { return m_Config; }
    void SetConfig(const PropertyConfig_Enum& config);
    std::string GetKey() const override { return m_Config.name; }
    std::string GetValue() const override;

private:
    struct Parts {
        Engine::SceneObject& item;
        Engine::Ref<Engine::Label> title = item.Need("Title");
        Engine::Ref<Engine::Dropdown> dropdown = item.Need("Dropdown");
    };
    mutable Engine::View<Parts> view{*this};
    PropertyConfig_Enum m_Config;
};

// A number between two limits.
template <class Config>
class PropertyItem_Number : public PropertyItem {
public:
    const Config& config() const { return m_Config; }
    void SetConfig(const Config& config);
    std::string GetKey() const override { return m_Config.name; }
    std::string GetValue() const override;

private:
    void OnEndEdit(const std::string& text);

    struct Parts {
        Engine::SceneObject& item;
        Engine::Ref<Engine::Label> title = item.Need("Title");
        Engine::Ref<Engine::InputField> input = item.Need("Input");
    };
    mutable Engine::View<Parts> view{*this};
    Config m_Config;
};
class PropertyItem_Int : public PropertyItem_Number<PropertyConfig_Int> {};
class PropertyItem_Float : public PropertyItem_Number<PropertyConfig_Float> {};

// Any of several values, switched on and off in a list that opens below it.
class PropertyItem_Array_Bool : public PropertyItem {
public:
    const PropertyConfig_Array_Bool& config() const { return m_Config; }
    void SetConfig(const PropertyConfig_Array_Bool& config);
    std::string GetKey() const override { return m_Config.name; }
    std::string GetValue() const override { return m_Config.value; }

private:
    void OnEntryChanged(const std::string& entry, bool on);
    void ShowChoice();

    struct Parts {
        Engine::SceneObject& item;
        Engine::Ref<Engine::Label> title = item.Need("Title"), choice = item.Need("Edit/Text");
        Engine::Ref<PropertyItemUIArrayBool> arrayUI = item.Need("");
    };
    Engine::View<Parts> view{*this};
    PropertyConfig_Array_Bool m_Config;
    Properties m_Labels;
};

// Chips with their counts, which a panel of its own edits.
class PropertyItem_Lib : public PropertyItem {
public:
    const PropertyConfig_Lib& config() const { return m_Config; }
    void SetConfig(const PropertyConfig_Lib& config);
    void SetValue(const std::string& value);  // Tells that it changed.
    std::string GetKey() const override { return m_Config.name; }
    std::string GetValue() const override { return m_Config.value; }

    void OnCreated() override;

private:
    void OnEditClicked();

    PropertyConfig_Lib m_Config;
};

}  // namespace LevelEditor
