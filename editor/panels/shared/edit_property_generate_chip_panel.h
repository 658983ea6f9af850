#pragma once

#include "editor/level/level_editor_data_manager.h"
#include "editor/panels/shared/panel.h"
#include "editor/panels/shared/property_item.h"
#include "editor/panels/shared/row_list.h"

namespace LevelEditor {

struct LeftItemData {
    int id = 0;
    std::string name;
    int num = 0;
};

// Edits a list of chips with their counts, which is the value of one property: "813_2|94_1". On the left are
// its entries, on the right the chips that can be added.
class EditPropertyGenerateChipPanel : public Popup<EditPropertyGenerateChipPanel> {
public:
    // Each change is written into the widget, which tells it.
    void Show(const TypeDic& chips, PropertyItem_Lib& item);
    void Hide();

    void OnCreated() override;

private:
    void OnTypeSelectedHandle(const std::string& id);
    void ShowEntries();
    void SetData(Engine::SceneObject& row, std::size_t entry);
    void SetCount(std::size_t entry, const std::string& text);
    void UpdateData();

    struct Parts {
        Engine::SceneObject& popup;
        Engine::Ref<Engine::Button> closeButton = popup.Need("Close");
        RowList<Engine::LayoutRect> m_LeftItems{popup.Need<Engine::LayoutRect>("Entries/Viewport/Content"),
                                                {{0, -35}, {0, -50}, 20},
                                                "GenerateChipItem"};
        RowList<Engine::Button> m_Types{popup.Need<Engine::LayoutRect>("Chips/Viewport/Content"),
                                        {{0, -35}, {0, -50}, 20},
                                        "TypeSelectItem"};
    };
    Engine::View<Parts> view{*this};
    Engine::Ref<PropertyItem_Lib> m_PropertyItem;
    TypeDic chips_;
    std::vector<LeftItemData> m_LeftItemDatas;
};

}  // namespace LevelEditor
