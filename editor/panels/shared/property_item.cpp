#include "editor/panels/shared/property_item.h"

#include "editor/level/match_utils.h"

namespace LevelEditor {

void PropertyItem_Enum::SetConfig(const PropertyConfig_Enum& config) {
    m_Config = config;
    view->title->SetText(config.displayName);
    view->dropdown->SetOptions(config.displayValueRange);
    view->dropdown->SetValueSilently(MatchUtils::GetListIndex(config.value, config.valueRange));
    view->dropdown->onValueChanged.Add([this](int) { OnValueChangedHandle(); });
}

std::string PropertyItem_Enum::GetValue() const {
    const auto place = static_cast<std::size_t>(view->dropdown->Value());
    return place < m_Config.valueRange.size() ? m_Config.valueRange[place] : "";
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
    return std::string(Engine::Trim(view->input->Text()));
}

// What is no number gives way to the last one that was.
template <class Config>
void PropertyItem_Number<Config>::OnEndEdit(const std::string& text) {
    auto number = Engine::ParseNumber<decltype(Config::minValue)>(text);
    if (!number) return view->input->SetTextSilently(m_Config.value);
    number = std::min(std::max(*number, m_Config.minValue), m_Config.maxValue);
    m_Config.value = Engine::Format("{0}", *number);
    view->input->SetTextSilently(m_Config.value);
    OnValueChangedHandle();
}

template class PropertyItem_Number<PropertyConfig_Int>;
template class PropertyItem_Number<PropertyConfig_Float>;

void PropertyItem_Array_Bool::SetConfig(const PropertyConfig_Array_Bool& config) { m_Config = config; }

void PropertyItem_Lib::SetConfig(const PropertyConfig_Lib& config) { m_Config = config; }

void PropertyItem_Lib::SetValue(const std::string& value) {
    m_Config.value = value;
    OnValueChangedHandle();
}

}  // namespace LevelEditor
