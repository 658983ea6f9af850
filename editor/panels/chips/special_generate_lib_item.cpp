/*
 * Lets a designer edit a special library through a row and its colour entries. The row passes its
 * shared library record down to the entries, so all of them write into the same object and no step
 * for applying the edits is needed. An entry's switch decides whether the library holds a record
 * for that colour, and the two number fields write into that record.
 */
#include "editor/panels/chips/special_generate_lib_item.h"

#include "engine/base/text.h"

namespace LevelEditor {

void SpecialGenerateLibItem::Init(const std::shared_ptr<SpecialGenerateLibConfig>& config) {
    specialLibConfig = config;
    view->title->SetText(config->libName);
    view->maxCountInputField->SetTextSilently(std::to_string(config->maxCount));
    view->maxCountInputField->onEndEdit.Add({this, &SpecialGenerateLibItem::OnMaxCountEndEditHandle});
    for (const auto& color : Owner().GetAllInside<SpecialGenerateLibOjbectItem>()) color->Init(config);
}

void SpecialGenerateLibItem::OnMaxCountEndEditHandle(const std::string& text) {
    // Text that is no number leaves the old count in place.
    specialLibConfig->maxCount = Engine::ParseNumber<int>(text).value_or(specialLibConfig->maxCount);
}

void SpecialGenerateLibOjbectItem::Init(const std::shared_ptr<SpecialGenerateLibConfig>& config) {
    using This = SpecialGenerateLibOjbectItem;
    specialLibConfig = config;
    // Finds this entry's record by colour. If none matches, objectConfig stays as it was, and null
    // means that the colour is off.
    for (const auto& object : config->objects)
        if (object->color == Color()) objectConfig = object;
    ShowState();
    view->toggle->onValueChanged.Add({this, &This::OnToggleHandle});
    view->weightInputField->onEndEdit.Add({this, &This::OnWeightEndEditHandle});
    view->limitCountInputField->onEndEdit.Add({this, &This::OnLimitCountEndEditHandle});
}

void SpecialGenerateLibOjbectItem::ShowState() {
    // A colour that is off has no record, so the fields show the values of a default one, which
    // isn't added to the library.
    const SpecialGenerateObjectConfig shown = objectConfig ? *objectConfig : SpecialGenerateObjectConfig();
    view->toggle->SetIsOnSilently(objectConfig != nullptr);
    view->weightInputField->SetTextSilently(std::to_string(shown.weight));
    view->limitCountInputField->SetTextSilently(std::to_string(shown.limitCount));
}

void SpecialGenerateLibOjbectItem::OnToggleHandle(bool isOn) {
    if (isOn) {
        // Switching on starts from a fresh record. Weight and limit from before the colour was
        // switched off don't come back.
        objectConfig = std::make_shared<SpecialGenerateObjectConfig>();
        objectConfig->color = Color();
        specialLibConfig->objects.push_back(objectConfig);
    } else {
        // Compares pointers, so just this entry's record goes. The exchange also clears
        // objectConfig, which ShowState then reads as off.
        std::erase(specialLibConfig->objects, std::exchange(objectConfig, nullptr));
    }
    ShowState();
}

void SpecialGenerateLibOjbectItem::OnWeightEndEditHandle(const std::string& text) {
    // Without a record there is nowhere to put the number, so input for a colour that is off is
    // dropped.
    if (objectConfig) objectConfig->weight = Engine::ParseNumber<int>(text).value_or(objectConfig->weight);
}

void SpecialGenerateLibOjbectItem::OnLimitCountEndEditHandle(const std::string& text) {
    if (objectConfig)
        objectConfig->limitCount = Engine::ParseNumber<int>(text).value_or(objectConfig->limitCount);
}

}  // namespace LevelEditor
