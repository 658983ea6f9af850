#include "editor/panels/shared/property_list.h"
#include "editor/panels/shared/row_list.h"
#include "editor/panels/shared/type_item.h"
#include "tests/support/editor_stage.h"

using namespace LevelEditor;
using Engine::Vector2;
using testing::ElementsAre;

namespace {

// An empty area on the front panel, for the lists of all panels.
Engine::LayoutRect& Area(EditorStage& stage) {
    auto& area = Engine::SceneObject::Create("Area", &stage.Part("Panels/LevelBaseSettingManager"))
                     .Add<Engine::LayoutRect>();
    area.SetAnchors({0, 1}, {1, 1});
    area.SetPivot({0.5f, 1});
    area.SetSize({});
    return area;
}

}  // namespace

TEST(RowList, PlacesItsRowsAndMakesThemAnew) {
    EditorStage stage;
    auto& area = Area(stage);
    RowList<TypeItem> list(area, {{5, -5}, {0, -40}, 10});
    Records<CustomDataConfig> blocks{std::make_shared<CustomDataConfig>(),
                                     std::make_shared<CustomDataConfig>()};
    blocks[1]->type = "honeycomb";
    std::vector<std::string> edited;
    auto fill = [&](TypeItem& row, const auto& block) {
        row.Init(
            LevelEditorDataManager::BLOCK_INFO_CONFIG, nullptr,
            [&](TypeItem& item) { edited.push_back(item.config()->type); }, [&](TypeItem&) { list.Clear(); });
        row.SetConfig(block);
    };
    list.Show(blocks, fill);
    stage.Step();
    stage.Look("rows");
    EXPECT_EQ(area.Height(), 90);
    EXPECT_EQ(list.rows[1]->Owner().Need<Engine::LayoutRect>("").Position(), (Vector2{5, -45}));
    stage.Click("Panels/LevelBaseSettingManager/Area/TypeItem 1/Edit");
    EXPECT_THAT(edited, ElementsAre("honeycomb"));
    stage.Click("Panels/LevelBaseSettingManager/Area/TypeItem 0/Delete");  // With itself.
    EXPECT_EQ(area.Owner().ChildCount(), 0u);
}

TEST(PropertyList, HasAWidgetForEachProperty) {
    EditorStage stage;
    PropertyList list(Area(stage), PropertyKinds::All);
    const UIInfoConfig* pot = LevelEditorDataManager::GetUIInfoConfigByName("block_info_config", "flowerpot");
    std::vector<std::string> changes;
    list.Show(pot, {{"count", "4"}},
              [&](PropertyItem& item) { changes.push_back(item.GetKey() + '=' + item.GetValue()); });
    stage.Step();
    stage.Look("properties");
    const std::string area = "Panels/LevelBaseSettingManager/Area/";
    EXPECT_EQ(list.items.size(), 6u);
    EXPECT_EQ(list.items[5]->Owner().Need<Engine::LayoutRect>("").Position(), (Vector2{186, -85}));
    stage.Type(area + "PropertyItem_Int count/Input", "15");
    stage.Type(area + "PropertyItem_Int lv/Input", "many");
    stage.Type(area + "PropertyItem_Float rate/Input", " 0.25 ");
    stage.Pick(area + "PropertyItem_Enum season/Dropdown", "秋");
    EXPECT_THAT(changes, ElementsAre("count=9", "rate=0.25", "season=autumn"));
    EXPECT_EQ(list.items[0]->GetValue(), "1");
}
