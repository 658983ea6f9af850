#pragma once

#include "engine/scene/component.h"
#include "engine/ui/label.h"
#include "game/startup/loading_tip.h"

// What the player sees of the start: a bar with a light at its end, what is being done, the version, and tips
// on the game in turn. The panel comes with updates, so it may lack any part: only a start that goes on
// brings the next one.
class Loading : public Engine::Component {
public:
    std::shared_ptr<LoadingTip> tips;

    void Refresh(float progress);  // The bar grows towards it, or jumps back at once.
    void StopSmoothCo() { _coSmooth.Stop(); }
    void RefreshTip(const std::string& tip);
    void RefreshVersion(const std::string& appVersion, int patchVersion);
    void RefreshGameTip();

    float CurProgress() const { return curProgress; }

    void OnStart() override;

private:
    void Draw(float progress);
    Engine::Routine Grow(float progress);
    const std::vector<std::string>* ChooseGameTips() const;
    void Write(const char* path, const std::string& text) const;

    float curProgress = 0;
    Engine::RoutineHandle _coSmooth;
};
