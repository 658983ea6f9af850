/*
 * Drives the row list, the property widgets and the chip popup by clicks and typed text, and
 * checks positions, reported changes and the resulting values. The property tests share the
 * "flowerpot" entry, so their indexes into `items` depend on the order of its properties. Paths
 * use the names that the lists give their objects: "TypeItem 1" is the second row, while a
 * property widget is named after its class and its property.
 */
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
    // Anchored along the top edge with the pivot at the top, so the area is as wide as the panel
    // and grows downwards when a list sets its height.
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
        // Edit notes the row's type, and Delete clears the whole list from inside the row's own
        // callback.
        row.Init(
            LevelEditorDataManager::BLOCK_INFO_CONFIG, nullptr,
            [&](TypeItem& item) { edited.push_back(item.config()->type); }, [&](TypeItem&) { list.Clear(); });
        row.SetConfig(block);
    };
    list.Show(blocks, fill);
    stage.Step();
    stage.Look("rows");
    // Two rows of 40 and the rest of 10 make 90. The second row stands one step below the first,
    // at -5 - 40 = -45.
    EXPECT_EQ(area.Height(), 90);
    EXPECT_EQ(list.rows[1]->Owner().Need<Engine::LayoutRect>("").Position(), (Vector2{5, -45}));
    stage.Click("Panels/LevelBaseSettingManager/Area/TypeItem 1/Edit");
    EXPECT_THAT(edited, ElementsAre("honeycomb"));
    stage.Click("Panels/LevelBaseSettingManager/Area/TypeItem 0/Delete");  // With itself.
    // Clear() destroys at once, so the area is empty without another step of the stage.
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
    // Four inputs make three reports: "15" is limited to 9, and "many" is no number, so it is not
    // reported.
    EXPECT_THAT(changes, ElementsAre("count=9", "rate=0.25", "season=autumn"));
    // This is lv, which went back to its last number.
    EXPECT_EQ(list.items[0]->GetValue(), "1");
}

TEST(PropertyItem_Array_Bool, ListsWhatIsOnInTheOrderOfTheClicks) {
    EditorStage stage;
    PropertyList list(Area(stage), PropertyKinds::All);
    // Without a listener the widget still stores its changes, as OnValueChangedHandle() tests the
    // delegate before calling it.
    list.Show(LevelEditorDataManager::GetUIInfoConfigByName("block_info_config", "flowerpot"),
              {{"colors", "yellow,12"}}, nullptr);
    stage.Step();
    const std::string item = "Panels/LevelBaseSettingManager/Area/PropertyItem_Array_Bool colors/";
    auto flip = [&](const std::string& choice) {
        stage.Click(stage.TextInside(stage.Part(item + "List"), choice));
        return list.items[4]->GetValue();
    };
    stage.Click(item + "Edit");
    stage.Look("multi_choice");
    EXPECT_EQ(flip("蓝"), "yellow,12,blue");
    EXPECT_EQ(flip("红"), "yellow,12,blue,red");
    // Taking out an entry from the middle keeps the order of the others.
    EXPECT_EQ(flip("12"), "yellow,blue,red");
    stage.Click(item + "Blocker");
    stage.Click(item + "Edit");
    // The switches were made anew on reopening. Yellow must have come back switched on, or this
    // click would add it instead of taking it away.
    EXPECT_EQ(flip("黄"), "blue,red");
    // The button shows the labels, in the same order as the stored values.
    EXPECT_EQ(stage.TextOf(item + "Edit/Text"), "蓝,红");
}

TEST(EditPropertyGenerateChipPanel, WritesEachChangeIntoTheProperty) {
    EditorStage stage;
    stage.Open("4");
    PropertyList list(Area(stage), PropertyKinds::All);
    auto show = [&](const std::string& chips) {
        list.Show(LevelEditorDataManager::GetUIInfoConfigByName("block_info_config", "flowerpot"),
                  {{"chips", chips}}, nullptr);
        stage.Step();
        stage.Click("Panels/LevelBaseSettingManager/Area/PropertyItem_Lib chips/Edit");
    };
    const std::string panel = "Popups/EditPropertyGenerateChipPanel/";
    auto after = [&](const std::string& button) {
        stage.Click(panel + "Entries/Viewport/Content/GenerateChipItem " + button);
        return list.items[5]->GetValue();
    };
    show("4711_2");  // A chip that was removed from the level.
    EXPECT_EQ(stage.TextOf(panel + "Entries/Viewport/Content/GenerateChipItem 0/Name/Text"), "4711");
    stage.Click(stage.TextInside(stage.Part(panel + "Chips"), "毛线球"));
    // The chosen chip goes to the end with a count of 1, and the property has it while the popup
    // is still open.
    EXPECT_EQ(list.items[5]->GetValue(), "4711_2|201_1");
    // "05" is read as 5. The empty text below is no number, so 4711 keeps its count of 2.
    stage.Type(panel + "Entries/Viewport/Content/GenerateChipItem 1/Num", "05");
    stage.Type(panel + "Entries/Viewport/Content/GenerateChipItem 0/Num", "");
    stage.Look("chip_list");
    // The rows are numbered anew after each change, so "0" is now 201. Moving it up from the first
    // place changes nothing, and "1/Delete" takes away 4711.
    EXPECT_EQ(after("0/DownMove"), "201_5|4711_2");
    EXPECT_EQ(after("0/UpMove"), "201_5|4711_2");
    EXPECT_EQ(after("1/Delete"), "201_5");
    stage.Click(panel + "Close");

    show("201_many");
    EXPECT_EQ(stage.Tip(), "无法读取 chips: 201_many");
    // The value that can't be read stays in the property as it was.
    EXPECT_EQ(list.items[5]->GetValue(), "201_many");
}
