/*
 * Declares the row for a generate library, which holds a nested list of rows for its chips. Init
 * has to run before the handlers do, since they write through m_Config without a check.
 */
#pragma once

#include "editor/panels/chips/generate_lib_ojbect_item.h"
#include "editor/panels/shared/row_list.h"

namespace LevelEditor {

// One of the level's generate libraries, with the chips in it.
class GenerateLibItem : public Engine::Component {
public:
    void Init(const std::shared_ptr<GenerateLibConfig>& config);  // An unknown type becomes the first one.
    const std::shared_ptr<GenerateLibConfig>& libConfig() const { return m_Config; }
    void OnDeleteGenerateObjectHandle(const std::shared_ptr<GenerateObjectConfig>& object);

    static void Operations(auto& list) {
        list("OnAddItemButtonClickHandle", &GenerateLibItem::OnAddItemButtonClickHandle);
        list("OnDeleteLibButtonClickHandle", &GenerateLibItem::OnDeleteLibButtonClickHandle);
    }
    void OnCreated() override;

private:
    void RefreshGenerateObject();
    void OnAddItemButtonClickHandle();
    void OnChipSelectedHandle(int chipId);
    void OnDeleteLibButtonClickHandle();
    void OnTitleInputEndEditHandle(const std::string& text) { m_Config->name = text; }
    // The position that the event passes is ignored; the level stores the id of the choice.
    void OnTypeDropdownHandle(int) { m_Config->type = view->typeDropdown.Id(); }

    struct Parts {
        // The lookups below go through row, so it has to be initialised, and thus declared, before
        // them.
        Engine::SceneObject& row;
        Engine::Ref<Engine::InputField> titleInput = row.Need("Title");
        TypeChoice typeDropdown{row.Need("Type"), LevelEditorDataManager::generateLibTypeConfigs};
        RowList<GenerateLibOjbectItem> m_GenerateLibObjects{
            row.Need<Engine::LayoutRect>("Objects/Viewport/Content"), {{0, -25}, {0, -40}, 10}};
    };
    Engine::View<Parts> view{*this};
    // Shared with the level's own list, so an edit in this row is at once an edit of the level.
    std::shared_ptr<GenerateLibConfig> m_Config;
};

}  // namespace LevelEditor
