/*
 * Edits one boss skill in a row: what it brings onto the board and where. Init binds the row to a
 * shared config, shows it and then attaches the handlers, which write each change back into that
 * config. The entity type decides which catalogue names, choices and properties come from, so
 * changing it starts the entity afresh. The location half stores chosen cells and a random count,
 * and can light those cells up while a button is held.
 */
#include "editor/panels/boss/boss_skill_object_item.h"

#include "editor/panels/boss/boss_skill_edit_manager.h"
#include "editor/panels/cells/selection.h"
#include "editor/panels/shared/type_select_manager.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

void BossSkillObjectItem::Init(const std::shared_ptr<BossSkillConfig>& skill) {
    using This = BossSkillObjectItem;
    m_Config = skill;
    // Filled before the handlers are attached: the one for the entity type clears the entity and
    // its properties, so it must not run for a value that is merely being shown.
    Refresh();
    view->inputFieldName->onValueChanged.Add({this, &This::OnInputFieldNameValueChanged});
    view->dropdownEntityType->onValueChanged.Add({this, &This::OnDropdownEntityTypeValueChanged});
    view->dropdownLocationType->onValueChanged.Add({this, &This::OnDropdownLocationTypeValueChanged});
    view->inputFieldRandomCount->onValueChanged.Add({this, &This::OnInputFieldRandomCountValueChanged});
    view->toggleAvoidProp->onValueChanged.Add({this, &This::OnToggleAvoidPropValueChanged});
}

void BossSkillObjectItem::Refresh() {
    view->inputFieldName->SetTextSilently(m_Config->displayName.value_or(""));
    view->dropdownEntityType.Show(m_Config->entityConfig->entityTypeId);
    ShowEntity();
    view->dropdownLocationType.Show(m_Config->locationConfig->locationTypeId);
    RefreshLocationTypeContainer();
    view->toggleAvoidProp->SetIsOnSilently(m_Config->locationConfig->avoidProp);
}

// --- What the skill brings onto the board ---

const UIInfoConfig* BossSkillObjectItem::GetUIInfoConfig(const std::string& name) const {
    // A name is looked up in the catalogue of the current entity type alone; a type without a
    // catalogue gives null.
    switch (m_Config->entityConfig->entityTypeId) {
        case SkillEntityType::CHIP:
            return Manager::GetUIInfoConfigByName(Manager::CHIP_INFO_CONFIG, name);
        case SkillEntityType::BLOCK:
            return Manager::GetUIInfoConfigByName(Manager::BLOCK_INFO_CONFIG, name);
        case SkillEntityType::ATTACHMENT:
            return Manager::GetUIInfoConfigByName(Manager::CHIP_CHILD_INFO_CONFIG, name);
        default:
            return nullptr;
    }
}

void BossSkillObjectItem::ShowEntity() {
    const BossSkillGeneEntityConfig& entity = *m_Config->entityConfig;
    const UIInfoConfig* info = GetUIInfoConfig(entity.type);
    // Shows the display name if the catalogue knows the entity, a prompt if none is chosen, and
    // otherwise the raw type name, so that an unknown entity can still be recognised.
    view->entityName->SetText(info ? info->displayName : entity.type.empty() ? "选择物体" : entity.type);
    view->m_EntityPropertyItems.Show(info, entity.ps, {this, &BossSkillObjectItem::OnEntityPropertyUpdate});
}

void BossSkillObjectItem::OnDropdownEntityTypeValueChanged(int) {
    BossSkillGeneEntityConfig& entity = *m_Config->entityConfig;
    entity.entityTypeId = view->dropdownEntityType.Id();
    // The old name and properties belong to the previous type's catalogue. They are cleared before
    // ShowEntity, which then falls back to the prompt and shows no leftovers.
    entity.type.clear();
    entity.ps.Clear();
    ShowEntity();
}

void BossSkillObjectItem::OnBttnSelectEntityClick() {
    TypeDic entities;
    switch (m_Config->entityConfig->entityTypeId) {
        case SkillEntityType::CHIP:
            entities = Manager::chipTypeDic;
            break;
        case SkillEntityType::BLOCK:
            // Blocks larger than a single cell are left out: one of 1 by 1 is offered, one of 2 by
            // 1 isn't.
            for (const UIInfoConfig& block : Manager::blockInfos)
                if (block.sizeConfig.x == 1 && block.sizeConfig.y == 1)
                    entities.Add(block.name, block.displayName);
            break;
        case SkillEntityType::ATTACHMENT:
            entities = Manager::chipChildTypeDic;
            break;
        default:
            // An entity type without a catalogue has nothing to offer, so no selection opens.
            return;
    }
    TypeSelectManager::instance->Show(entities, {this, &BossSkillObjectItem::OnEntitySelectedHandle});
}

void BossSkillObjectItem::OnEntitySelectedHandle(const std::string& name) {
    // Needs a name that the current type's catalogue knows. Reset writes into the skill's own
    // entity, so the label and property rows must be shown again afterwards.
    GetUIInfoConfig(name)->Reset(*m_Config->entityConfig);
    ShowEntity();
}

void BossSkillObjectItem::OnEntityPropertyUpdate(PropertyItem& item) {
    // Changes existing properties only; a key that the entity doesn't have is dropped and not
    // added.
    if (std::string* value = m_Config->entityConfig->ps.Find(item.GetKey())) *value = item.GetValue();
}

// --- And where ---

void BossSkillObjectItem::OnDropdownLocationTypeValueChanged(int) {
    m_Config->locationConfig->locationTypeId = view->dropdownLocationType.Id();
    RefreshLocationTypeContainer();
}

void BossSkillObjectItem::RefreshLocationTypeContainer() {
    const BossSkillReleaseLocationConfig& location = *m_Config->locationConfig;
    // Every location type but FIX shows the random part.
    view->randomLocationContainer->SetActive(location.locationTypeId != SkillLocationType::FIX);
    // The count is filled in even while its container is hidden, and a change of type doesn't
    // reset it, so it is still there when the type is switched back.
    view->inputFieldRandomCount->SetTextSilently(std::to_string(location.randomCount));
}

void BossSkillObjectItem::OnInputFieldRandomCountValueChanged(const std::string& text) {
    int& count = m_Config->locationConfig->randomCount;
    // Text that is no number leaves the count as it was.
    count = Engine::ParseNumber<int>(text).value_or(count);
}

void BossSkillObjectItem::OnBttnSelectLocationClick() {
    // Takes the cells selected on the board at this moment; later changes to the selection don't
    // reach the skill until the button is clicked again.
    m_Config->locationConfig->Choose(CoordsOf(SelectedCells()));
}

void BossSkillObjectItem::OnBttnShowLocationPointerDown() {
    for (Coord coord : m_Config->locationConfig->coords)
        if (auto cell = LevelEditorManager::instance->GetTerrainItemByCoord(coord))
            cell->ShowSkillTargetIcon();
}

// Walks the same stored coordinates as the press did, so the icons lit there go out again.
void BossSkillObjectItem::OnBttnShowLocationPointerUp() {
    for (Coord coord : m_Config->locationConfig->coords)
        if (auto cell = LevelEditorManager::instance->GetTerrainItemByCoord(coord))
            cell->HideSkillTargetIcon();
}

void BossSkillObjectItem::OnBttnRemoveClick() {
    // The manager erases the skill and redraws the list, so this row may be gone afterwards;
    // nothing may follow here.
    BossSkillEditManager::instance->OnRemoveBossSkillObject(*this);
}

}  // namespace LevelEditor
