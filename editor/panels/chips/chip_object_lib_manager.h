/*
 * Declares the popup for the chips of a level, which serves two uses: Show with a callback lets
 * another panel pick a chip, and Show with an id opens the popup at a chip to edit. Both fill the
 * same list and setting panel, and the rows report their clicks back through the public handlers.
 */
#pragma once

#include "editor/panels/chips/chip_object_item.h"
#include "editor/panels/chips/chip_part_list.h"
#include "editor/panels/shared/panel.h"
#include "engine/ui/input_field.h"

namespace LevelEditor {

// Defines the chips of the level: their kind, properties, buffs and containers.
class ChipObjectLibManager : public Popup<ChipObjectLibManager> {
public:
    using Selected = Engine::Delegate<void(int chipId)>;

    void Show(const Selected& selectedCallback);  // To choose one.
    void Show(int chipId);                        // To edit that one.
    void Hide();

    void OnEditChipObject(ChipObjectItem& row);
    void OnChipObjectSelectedHandle(const ChipObjectItem& row);
    void RemoveChipObjectItem(const ChipObjectItem& row);

    // Hands list the handlers together with their names as text. The private ones can be listed
    // because this is a member itself.
    static void Operations(auto& list) {
        using This = ChipObjectLibManager;
        list("Hide", &This::Hide);
        list("OnAddChipButtonClickHandle", &This::OnAddChipButtonClickHandle);
        list("OnChipTypeSelectButtonClickHandle", &This::OnChipTypeSelectButtonClickHandle);
        list("OnAddBuffButtonClickHandle", &This::OnAddBuffButtonClickHandle);
        list("OnAddContainerClickHandle", &This::OnAddContainerClickHandle);
    }
    void OnCreated() override;

private:
    void RefreshChipObjectList();
    void RefreshSetting();
    void OnAddChipButtonClickHandle();
    void OnAddChipTypeSelectedHandle(const std::string& type);
    void OnChipDisplayNameInputValueChangedHandle(const std::string& text);
    void OnChipTypeSelectButtonClickHandle();
    void OnEditChipTypeSelectedHandle(const std::string& type);
    void OnChipPropertyUpdate(PropertyItem& item);
    void OnAddBuffButtonClickHandle();
    void OnAddContainerClickHandle();

    struct Parts {
        // Order matters in this struct: popup comes before settingPanel, and settingPanel before
        // the widgets that are looked up in it, since members are initialised as they are
        // declared.
        Engine::SceneObject& popup;
        RowList<ChipObjectItem> m_ChipObjectItems{popup.Need<Engine::LayoutRect>("Chips/Viewport/Content"),
                                                  {{0, 0}, {0, -50}, 0, 2}};
        Engine::Ref<Engine::SceneObject> settingPanel = popup.Child("Setting");
        Engine::Ref<Engine::InputField> chipDisplayNameInput = settingPanel->Need("Name");
        Engine::Ref<Engine::Label> chipType = settingPanel->Need("Type/Text");
        Engine::Ref<Engine::Button> addBuffButton = settingPanel->Need("AddBuff");
        PropertyList m_ChipPropertyItems{
            settingPanel->Need<Engine::LayoutRect>("Properties/Viewport/Content"),
            PropertyKinds::ChoicesAndNumbers};
        ChipPartList m_BuffItems{*settingPanel, "Buffs", LevelEditorDataManager::CHIP_CHILD_INFO_CONFIG};
        ChipPartList m_ContainerItems{*settingPanel, "Containers",
                                      LevelEditorDataManager::CHIP_CONTAINER_INFO_CONFIG};
    };
    Engine::View<Parts> view{*this};
    // The level that was current when Show ran; sharing it keeps it alive while the popup works on
    // it.
    std::shared_ptr<LevelConfig> m_LevelConfig;
    // Empty until a row is edited, and again once the list is rebuilt.
    Engine::Ref<ChipObjectItem> m_SelectedChipObjectItem;
    Selected m_SelectedCallback;
};

}  // namespace LevelEditor
