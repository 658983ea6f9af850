/*
 * Implements the widgets that each edit one property through a private copy of its config.
 * SetConfig() fills in what is shown and reports nothing; later changes end in
 * OnValueChangedHandle(), whose listener can then read GetKey() and GetValue(). Values are text
 * throughout, so numbers are parsed and limited here, and the multiple choice is split and joined
 * at commas.
 */
#include "editor/panels/shared/property_item.h"

#include "editor/panels/shared/edit_property_generate_chip_panel.h"
#include "editor/panels/shared/type_choice.h"

namespace LevelEditor {
namespace {

std::vector<std::string> PartsOf(const std::string& value) {
    return value.empty() ? std::vector<std::string>() : Engine::Split(value, ",");
}

}  // namespace

void PropertyItem_Enum::SetConfig(const PropertyConfig_Enum& config) {
    m_Config = config;
    view->title->SetText(config.displayName);
    view->dropdown->SetOptions(config.displayValueRange);
    ShowValue(*view->dropdown, config.valueRange, config.value);
    view->dropdown->onValueChanged.Add([this](int) { OnValueChangedHandle(); });
}

std::string PropertyItem_Enum::GetValue() const {
    // A negative index becomes huge through the cast, so it fails the range test as well and the
    // config's own value is returned.
    const auto place = static_cast<std::size_t>(view->dropdown->Value());
    return place < m_Config.valueRange.size() ? m_Config.valueRange[place] : m_Config.value;
}

template <class Config>
void PropertyItem_Number<Config>::SetConfig(const Config& config) {
    m_Config = config;
    view->title->SetText(config.displayName);
    view->input->SetTextSilently(config.value);
    view->input->onEndEdit.Add([this](const std::string& text) { OnEndEdit(text); });
}

template <class Config>
std::string PropertyItem_Number<Config>::GetValue() const {
    // Reads the field itself, so text that is still being typed comes back unchecked until
    // OnEndEdit() has run.
    return std::string(Engine::Trim(view->input->Text()));
}

// What is no number gives way to the last one that was.
template <class Config>
void PropertyItem_Number<Config>::OnEndEdit(const std::string& text) {
    auto number = Engine::ParseNumber<decltype(Config::minValue)>(text);
    if (!number) return view->input->SetTextSilently(m_Config.value);
    // With an upper limit of 9, "15" becomes 9. The number is then written in its plain form, so "
    // 0.25 " turns into "0.25".
    number = std::min(std::max(*number, m_Config.minValue), m_Config.maxValue);
    m_Config.value = Engine::Format("{0}", *number);
    view->input->SetTextSilently(m_Config.value);
    OnValueChangedHandle();
}

// The member templates are defined in this file only, so a further config type needs its own line
// here.
template class PropertyItem_Number<PropertyConfig_Int>;
template class PropertyItem_Number<PropertyConfig_Float>;

void PropertyItem_Array_Bool::SetConfig(const PropertyConfig_Array_Bool& config) {
    m_Config = config;
    view->title->SetText(config.displayName);
    Engine::OrderedMap<std::string, bool> entries;
    // Both ranges are read by the same index, so displayValueRange must be at least as long as
    // valueRange.
    for (std::size_t i = 0; i < config.valueRange.size(); ++i) {
        entries.Set(config.valueRange[i], false);
        m_Labels.Set(config.valueRange[i], config.displayValueRange[i]);
    }
    // An entry that valueRange lacks is added too, so it can still be switched off.
    for (const std::string& entry : PartsOf(config.value)) entries.Set(entry, true);
    view->arrayUI->SetConfig(std::move(entries), m_Labels);
    view->arrayUI->OnValueChange = {this, &PropertyItem_Array_Bool::OnEntryChanged};
    ShowChoice();
}

// They stand in the order in which they were switched on.
void PropertyItem_Array_Bool::OnEntryChanged(const std::string& entry, bool on) {
    auto entries = PartsOf(m_Config.value);
    if (!on)
        std::erase(entries, entry);
    else if (std::ranges::find(entries, entry) == entries.end())
        entries.push_back(entry);
    // Stored before the listener is told, because GetValue() returns this text.
    m_Config.value = Engine::Join(entries, ",");
    ShowChoice();
    OnValueChangedHandle();
}

void PropertyItem_Array_Bool::ShowChoice() {
    auto entries = PartsOf(m_Config.value);
    for (std::string& entry : entries)
        if (const std::string* label = m_Labels.Find(entry)) entry = *label;
    view->choice->SetText(Engine::Join(entries, ","));
}

void PropertyItem_Lib::OnCreated() {
    Owner().Need<Engine::Button>("Edit").onClick.Add({this, &PropertyItem_Lib::OnEditClicked});
}

void PropertyItem_Lib::OnEditClicked() {
    // The popup keeps a reference to this widget and calls SetValue() on it for each change.
    EditPropertyGenerateChipPanel::instance->Show(LevelEditorDataManager::GetChipObjectDic(), *this);
}

void PropertyItem_Lib::SetConfig(const PropertyConfig_Lib& config) {
    m_Config = config;
    Owner().Need<Engine::Label>("Title").SetText(config.displayName);
}

void PropertyItem_Lib::SetValue(const std::string& value) {
    m_Config.value = value;
    OnValueChangedHandle();
}

}  // namespace LevelEditor
