#pragma once

#include "editor/level/terrain_config.h"
#include "engine/scene/view.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/toggle.h"

namespace LevelEditor {

// Edits the selected pieces of track of one kind: where they lead, and the links by which one jumps to
// another. A link is kept at both of its ends.
template <class Track>
class TrackSetting : public Engine::Component {
public:
    void Refresh();  // Only shows; no record is changed.

    void OnCreated() override;

protected:
    using Tracks = std::vector<Track*>;
    static Tracks SelectedTracks();  // In the order in which they were selected.
    void ShowChange();               // On the board and here.

private:
    virtual void Show(const Tracks& tracks) = 0;  // What only this kind has.
    virtual void RedrawBoard() = 0;

    void OnSetUpClick() { SetDirection(Side::Top); }
    void OnSetDownClick() { SetDirection(Side::Bottom); }
    void OnSetLeftClick() { SetDirection(Side::Left); }
    void OnSetRightClick() { SetDirection(Side::Right); }
    void SetDirection(Side direction);
    void OnSetJumpClick();
    void OnClearJumpClick();
    void OnColorChanged(int position);

    struct Parts {
        Engine::SceneObject& panel;
        Engine::Ref<Engine::Button> setUp = panel.Need("Up"), setDown = panel.Need("Down");
        Engine::Ref<Engine::Button> setLeft = panel.Need("Left"), setRight = panel.Need("Right");
        Engine::Ref<Engine::Button> setJump = panel.Need("Jump"), clearJump = panel.Need("ClearJump");
        Engine::Ref<Engine::Dropdown> setColor = panel.Need("Color");
        Engine::Ref<Engine::Label> jumpInfo = panel.Need("JumpInfo");
    };
    Engine::View<Parts> view{*this};
    std::vector<std::string> colorName;  // Of each option.
};

extern template class TrackSetting<RailwayTerrainConfig>;
extern template class TrackSetting<WalkwayTerrainConfig>;

}  // namespace LevelEditor
