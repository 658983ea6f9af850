/*
 * Ties one terrain record to the objects that picture it. Panels change the record through the
 * setters, while the On...Update methods redraw one part after the records were changed from
 * outside. Parts finds the child objects by name, and view shares them with the board. A cell
 * needs its coord first, then a record through SetConfig or SetIsActive, before the flags, the
 * teleport ends or ShowContent may be used.
 */
#pragma once

#include "editor/level/level_editor_data_manager.h"
#include "editor/panels/board/spanning_items.h"
#include "editor/panels/board/transport_setting.h"
#include "engine/scene/view.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace LevelEditor {

// A cell of the board: shows what its record holds, and writes into the record what the panels change.
class TerrainItem : public Engine::Widget {
public:
    // Copied into each record that the cell makes and compared with the cells of the covers, so it
    // must be set before the cell is switched on.
    Coord coord;

    // Nothing while the cell isn't part of the level. Setting it draws nothing.
    const std::shared_ptr<TerrainConfig>& config() const { return m_Config; }
    // The record isn't added to a list of the level, and its chip isn't looked up until the cell
    // is drawn.
    void SetConfig(const std::shared_ptr<TerrainConfig>& config) { m_Config = config; }
    template <class Kind>
    Kind* ConfigAs() const {  // Nothing when it is a record of another kind.
        // A cell without a record gives nothing too, since casting a null pointer yields null.
        return dynamic_cast<Kind*>(m_Config.get());
    }
    bool isActive() const { return m_IsActive; }
    void SetIsActive(bool active);
    void ResetConfig(const std::string& type);  // A fresh record of another kind of terrain.

    int chipId() const;
    void SetChip(int id);
    // Answers from the cached chip, so after a direct change to the record it is out of date until
    // OnChipUpdate.
    std::string GetChipType() const { return m_ChipConfig ? m_ChipConfig->type : ""; }
    // Not const, because it may fill the chip cache and add to the record.
    int stepCount();
    void SetStepCount(int count);

    std::string gravityDirection() const;
    void SetGravityDirection(const std::string& direction);
    // The cell's own copy, which follows the record only when ShowContent or the setter runs.
    Coord teleportEnd() const { return m_TeleportEnd; }
    void SetTeleportEnd(Coord end);
    Coord teleportStart() const { return m_TeleportStart; }
    void SetTeleportStart(Coord start);

    // Without a record all flags read as off. Each key is written out twice, in the getter here
    // and in the setter below, and both must stay the same or the flag will never read back.
    bool isPuddingReceivingPoint() const { return HasFlag("pudding"); }
    bool isLadybirdReceivingPoint() const { return HasFlag("ladybird"); }
    bool isBanSkillSpawn() const { return HasFlag("banSkillSpawn"); }
    bool isSetGlassWindow() const { return HasFlag("setGlassWindow"); }
    bool isBanPropGeneOnLeveStart() const { return HasFlag("banPropGeneOnLevelStart"); }
    void SetIsPuddingReceivingPoint(bool on) { SetFlag("pudding", on, view->PuddingIcon); }
    void SetIsLadybirdReceivingPoint(bool on) { SetFlag("ladybird", on, view->LadybirdIcom); }
    void SetIsBanSkillSpawn(bool on) { SetFlag("banSkillSpawn", on, view->BanSkillIcon); }
    void SetIsSetGlassWindow(bool on) { SetFlag("setGlassWindow", on, view->GlassWindowIcon); }
    void SetIsBanPropGeneOnLeveStart(bool on) {
        SetFlag("banPropGeneOnLevelStart", on, view->BanPropGeneOnLeveStartIcon);
    }

    void Selected();
    void CancelSelected();
    void ShowSkillTargetIcon() { view->SkillTargetIcon->SetEnabled(true); }
    void HideSkillTargetIcon() { view->SkillTargetIcon->SetEnabled(false); }

    // Draw one part anew from the records.
    void ShowContent();  // All of it.
    // The selection, the skill target and the cover's color hang on the cell itself rather than on
    // the content, so they stay as they are.
    void HideContent();
    void OnChipUpdate();  // With the chip's children and containers.
    // This and the next draw from the cached chip; when the chip itself has changed, call
    // OnChipUpdate instead.
    void OnChipChildUpdate();
    void OnChipContainerUpdate();
    void OnBlockUpdate();
    void OnSurfaceUpdate();
    void OnGenerateLibUpdate();
    void OnCoverTipUpdate();
    void CheckAndShowTeleportIcon();

    // For the board, which draws the tracks.
    struct Parts {
        // Must stay the first member: the initializers below run in the order of declaration and
        // all start from it.
        Engine::SceneObject& cell;
        using Image = Engine::Ref<Engine::Image>;
        using Layer = Engine::Ref<Engine::SceneObject>;
        // Content has to come before the members that are looked up through it.
        Layer selectedIcon = cell.Child("SelectedIcon"), content = cell.Child("Content");
        Image coverColorTip = cell.Need("CoverColorTip"), SkillTargetIcon = cell.Need("SkillTargetIcon");
        Image terrainIcon = content->Need("TerrainIcon"), platformIcon = content->Need("PlatformIcon");
        Engine::Ref<RailwayTransportSetting> transport = content->Need("Transport");
        Engine::Ref<WalkwayTransportSetting> walkWayTransport = content->Need("WalkWayTransport");
        Image GravityIcon = content->Need("GravityIcon"), GeneratorIcon = content->Need("GeneratorIcon");
        Image TeleportIcon = content->Need("TeleportIcon"), PuddingIcon = content->Need("PuddingIcon");
        // The name in quotes has to match the object in the layout letter for letter, as do the
        // others here.
        Image LadybirdIcom = content->Need("LadybirdIcom"), BanSkillIcon = content->Need("BanSkillIcon");
        Image GlassWindowIcon = content->Need("GlassWindowIcon"), ChipIcon = content->Need("ChipIcon");
        Image BanPropGeneOnLeveStartIcon = content->Need("BanPropGeneOnLeveStartIcon");
        Engine::Ref<Engine::Label> StepNumberText = content->Need("StepNumberText");
        Layer BlockNumberTextGo = content->Child("BlockNumberText");
        Layer surfaceContainer = content->Child("Surfaces"),
              chipChildContainer = content->Child("ChipChildren");
        Layer blockContainer = content->Child("Blocks"),
              containerContainer = content->Child("ChipContainers");
        Layer blockNumberContainer = content->Child("BlockNumbers");
    };
    Engine::View<Parts> view{*this};
    void SetActivityChessItem(const Engine::Ref<ActivityChessItem>& item) { m_ActivityChessItem = item; }

    void OnStart() override;

private:
    using Image = Engine::Ref<Engine::Image>;
    // Used only by reference in this header, so its definition can stay in the source file.
    struct LayerKind;

    bool HasFlag(const std::string& key) const { return m_Config && m_Config->ps.Contains(key); }
    void SetFlag(const std::string& key, bool on, const Image& icon);
    void LeaveLevel();  // Takes its record out of the level's list.
    // Null for parts just clears the container.
    void DrawLayer(Engine::SceneObject& container, Records<CustomDataConfig>* parts, const LayerKind& kind);
    void DrawBlockExtras(const UIInfoConfig& info, const CustomDataConfig& block,
                         Engine::SceneObject& picture);
    void KeepStepCount();

    // Starts off, so the first SetIsActive(true) draws the cell, while SetIsActive(false) on a new
    // cell does nothing.
    bool m_IsActive = false;
    std::shared_ptr<TerrainConfig> m_Config;
    Coord m_TeleportEnd = noCell, m_TeleportStart = noCell;
    // The chip that the record names by id. OnChipUpdate renews it and LeaveLevel clears it; null
    // means that there is no chip or that none was looked up yet.
    std::shared_ptr<ChipConfig> m_ChipConfig;
    // Given from outside, but switching the cell off destroys its object.
    Engine::Ref<ActivityChessItem> m_ActivityChessItem;
};

}  // namespace LevelEditor
