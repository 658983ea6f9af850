#pragma once

#include "editor/panels/board/terrain_item.h"
#include "engine/input/input_events.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"

namespace LevelEditor {

// The board with the level in hand, and the way from level to level.
class LevelEditorManager : public Engine::Component {
public:
    static constexpr int order = -1;  // The panels find the catalogues read when they are created.
    static inline Engine::Ref<LevelEditorManager> instance;

    float ItemSize = 96;  // The edge of a cell.

    using Cells = Engine::OrderedMap<Coord, Engine::Ref<TerrainItem>>;
    using Selection = std::vector<Engine::Ref<TerrainItem>>;
    const Cells& TerrainItems() const { return m_TerrainItems; }  // Column by column, each from below.
    Engine::Ref<TerrainItem> GetTerrainItemByCoord(Coord coord) const;
    template <class Track>
    Track* TrackAt(Coord coord) const {  // Nothing where no track of that kind lies.
        auto cell = m_TerrainItems.Find(coord);
        return cell ? (*cell)->template ConfigAs<Track>() : nullptr;
    }
    // In the order in which they were selected. It is one list for the scene's life, and may be sorted in
    // place.
    Selection& GetSelectedTerrainItems() { return m_SelectedTerrains; }

    // --- The way from level to level (level_navigation.cpp). What isn't told stays as it is. ---
    void TryLoadLevelAndSetValue(std::optional<LevelType> type, std::optional<int> levelId,
                                 std::optional<std::string> branchType);
    void NewLevel();
    void FirstLevel();
    void LastLevel();
    void PrevLevel();
    void NextLevel();
    void SelectLevelType(int index);
    void OnLevelIndexInputValueChanged(const std::string& text);
    void SaveLevel();
    void RunLevel();

    // --- Panels ---
    void ShowTerrainSettingPanel();
    void ShowBaseSettingPanel();
    void ShowGenerateLibPanel();
    void ShowBossSkillEditPanel();
    void CheckAndRefreshTerrainSettingPanel();
    bool isBlockInput() const;  // While any popup is open.

    // --- Drawing anew ---
    void Refresh();
    void RefreshTerrain();
    void RefreshAllChip();
    void OnGenerateLibDeleted(int id);

    // Tracks (board_tracks.cpp)
    void RefreshRailway();
    void RefreshPlatform();
    void RefreshTeleport();
    void RefreshRailwayTerrain();  // The three above.
    void ResetRailwayTerrain();
    void RefreshWalkway();
    void RefreshWalkwayPlatform();
    void RefreshWalkWayTeleport();
    void RefreshWalkwayTerrain();  // The three above.
    void ResetWalkwayTerrain();

    // What lies over several cells, or between two (board_overlays.cpp)
    void RefreshBigBlock();
    void RefreshCover();
    void RefreshSeparator();
    void RefreshBoss();

    // --- What mouse and keys do on the board ---
    // In a long frame clicks reach the board before OnFrame. So each first has the keys obeyed that went down
    // before it; nothing stands for the frame's end.
    void ObeyKeys(const Engine::InputEvent* end);
    void PressCell(Coord coord, bool adds = false);
    void DragOverCell(Coord coord);
    void ReleaseCell() { m_CurrentSeletedTarget = nullptr; }

    static void Operations(auto& list) {
        list("NewLevel", &LevelEditorManager::NewLevel);
        list("FirstLevel", &LevelEditorManager::FirstLevel);
        list("LastLevel", &LevelEditorManager::LastLevel);
        list("PrevLevel", &LevelEditorManager::PrevLevel);
        list("NextLevel", &LevelEditorManager::NextLevel);
        list("SaveLevel", &LevelEditorManager::SaveLevel);
        list("RunLevel", &LevelEditorManager::RunLevel);
        list("ShowTerrainSettingPanel", &LevelEditorManager::ShowTerrainSettingPanel);
        list("ShowBaseSettingPanel", &LevelEditorManager::ShowBaseSettingPanel);
        list("ShowGenerateLibPanel", &LevelEditorManager::ShowGenerateLibPanel);
        list("ShowBossSkillEditPanel", &LevelEditorManager::ShowBossSkillEditPanel);
    }
    void Fields(auto& io) { io("ItemSize", ItemSize); }
    void OnCreated() override;
    void OnStart() override;
    void OnFrame(float step) override;
    void OnQuit() override;

private:
    Engine::Ref<TerrainItem> CreateTerrainItem(Coord coord);
    void Select(const Engine::Ref<TerrainItem>& cell);
    void Toggle(const Engine::Ref<TerrainItem>& cell);
    void ClearSelection();
    void SelectAll();
    void Obey(const Engine::InputEvent& event);
    void FlipSelected();
    void FitBoard();
    Engine::Routine Save();
    void TellProblems();
    void MarkFrontPanel();
    void StepTo(int levelId, const std::string& branchType);
    void ShowLevelName();
    template <class Item>
    void RefreshItems(Engine::LayoutRect& container, const auto& records);

    struct Parts {
        Engine::SceneObject& editor;
        Engine::Ref<Engine::Dropdown> drop_levelType = editor.Need("LevelType");
        Engine::Ref<Engine::InputField> LevelIndexInput = editor.Need("LevelIndexInput");
        Engine::Ref<Engine::Label> TotalLevelCount = editor.Need("TotalLevelCount");
        using Mark = Engine::Ref<Engine::SceneObject>;
        Mark cellsInFront = editor.Child("ShowTerrainSettingPanel/Front");
        Mark levelInFront = editor.Child("ShowBaseSettingPanel/Front");
        Mark libsInFront = editor.Child("ShowGenerateLibPanel/Front");
        Mark skillsInFront = editor.Child("ShowBossSkillEditPanel/Front");
        Engine::Ref<Engine::LayoutRect> board = editor.Need("Board"), layers = editor.Need("Board/Layers");
        Engine::Ref<Engine::LayoutRect> terrainItemContainer = layers->Owner().Need("TerrainItems");
        Engine::Ref<Engine::LayoutRect> bigBlockContainer = layers->Owner().Need("BigBlocks");
        Engine::Ref<Engine::LayoutRect> coverItemContainer = layers->Owner().Need("Covers");
        Engine::Ref<Engine::LayoutRect> separatorItemContainer = layers->Owner().Need("Separators");
        Engine::Ref<Engine::LayoutRect> bossItemContainer = layers->Owner().Need("Bosses");
    };
    Engine::View<Parts> view{*this};

    Cells m_TerrainItems;
    Selection m_SelectedTerrains;
    LevelType m_LevelType = LevelType::NormalLevel;
    int m_LevelIndex = 0;
    std::string m_levelBranchType;
    double m_LastNew = -1;           // When a level was wanted.
    bool m_Saving = false;           // Or its failure isn't read yet.
    std::optional<int> m_Unreached;  // No level could be read there; the next step goes on behind it.
    Engine::Ref<TerrainItem> m_CurrentSeletedTarget;  // Handled last since the mouse went down.
    std::size_t m_EventsObeyed = 0;                   // Of this frame.
    bool m_FlipKeyHeld = false;
    // One of each, unless a level's file tells more.
    std::vector<Engine::Ref<ActivityChessItem>> m_MusicActivityCatEntity, m_MusicActivityTreasureChess;
};

}  // namespace LevelEditor
