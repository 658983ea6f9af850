/*
 * Shows one chip of a generate library as a row with a type, two conditions and a count. Init
 * fills the input fields silently from the config, and the handlers write later edits back into
 * it. Deletion goes to the parent row, which owns the list.
 */
#include "editor/panels/chips/generate_lib_ojbect_item.h"

#include "editor/panels/chips/generate_lib_item.h"

namespace LevelEditor {

void GenerateLibOjbectItem::OnCreated() {
    view->typeDropdown->onValueChanged.Add({this, &GenerateLibOjbectItem::OnTypeDropdownHandle});
    view->conditionInput->onValueChanged.Add({this, &GenerateLibOjbectItem::OnConditionHandle});
    view->conditionInput2->onValueChanged.Add({this, &GenerateLibOjbectItem::OnCondition2Handle});
    view->maxCountInput->onValueChanged.Add({this, &GenerateLibOjbectItem::OnCountEndEditHandle});
}

void GenerateLibOjbectItem::Init(const std::shared_ptr<GenerateObjectConfig>& config,
                                 GenerateLibItem& parent) {
    m_ObjectConfig = config;
    m_Parent = parent;
    view->titleText->SetText(LevelEditorDataManager::GetChipObjectConfigById(config->id)->name.value_or(""));
    config->type = view->typeDropdown.ShowKnown(config->type);
    view->conditionInput->SetTextSilently(config->cond);
    view->conditionInput2->SetTextSilently(config->cond2);
    view->maxCountInput->SetTextSilently(std::to_string(config->count));
    // Comes after ShowKnown, because it reads the caption of the type then shown.
    FitCondition();
}

void GenerateLibOjbectItem::OnTypeDropdownHandle(int) {
    m_ObjectConfig->type = view->typeDropdown.Id();
    FitCondition();
}

// The second condition lies below the first one and shows only for this type.
void GenerateLibOjbectItem::FitCondition() {
    auto& frame = view->conditionInput->Frame();
    // The second field is never switched on or off. The first one ends at 0.65 of the width
    // instead of 0.77, which uncovers it.
    frame.SetAnchors(frame.AnchorMin(), {view->typeDropdown->Caption()->Text() == "代码" ? 0.65f : 0.77f, 1});
}

void GenerateLibOjbectItem::OnCountEndEditHandle(const std::string& text) {
    // Runs at each change of the text, so a half-typed value such as "-" or an empty field keeps
    // the old count.
    m_ObjectConfig->count = Engine::ParseNumber<int>(text).value_or(m_ObjectConfig->count);
}

void GenerateLibOjbectItem::OnDeleteButtonClickHandle() {
    m_Parent->OnDeleteGenerateObjectHandle(m_ObjectConfig);
}

}  // namespace LevelEditor
