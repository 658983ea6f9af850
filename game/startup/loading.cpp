#include "game/startup/loading.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/device/preferences.h"
#include "presentation/language/language_mgr.h"

using DAvevorizi::LanguageMgr;

void Loading::OnStart() {
    auto now = Engine::Clock::Now().time_since_epoch();
    Engine::Random::Seed(std::chrono::duration_cast<std::chrono::milliseconds>(now).count() % 1000);
    Repeat(0, 7, {this, &Loading::RefreshGameTip});
}

void Loading::Refresh(float progress) {
    progress = std::clamp(progress, 0.0f, 1.0f);
    StopSmoothCo();
    if (progress < curProgress)
        Draw(progress);
    else
        _coSmooth = StartRoutine(Grow(progress));
}

Engine::Routine Loading::Grow(float progress) {
    while (curProgress < progress) {
        Draw(std::min(curProgress + 0.05f, progress));
        co_await Engine::NextFrame();
    }
}

void Loading::Draw(float progress) {
    curProgress = progress;
    auto part = [this](const char* path) -> Engine::Transform& {
        return Owner().Need<Engine::SceneObject>(path).transform;
    };
    part("Progress/effects/ProgressBar").localScale = {progress * 100, 100, 1};
    part("Progress/effects/ProgressEffect").localPosition = {progress * 783 - 391.5f, 0, 0};
}

void Loading::RefreshTip(const std::string& tip) { Text("Tips/ProgressTip").SetText(tip); }

void Loading::RefreshVersion(const std::string& appVersion, int patchVersion) {
    Text("Tips/Version")
        .SetText(LanguageMgr::GetValue("script_27") + appVersion + " " + LanguageMgr::GetValue("script_26") +
                 std::to_string(patchVersion));
}

void Loading::RefreshGameTip() {
    if (!tips) return;
    const auto* list = ChooseGameTips();
    bool any = list && !list->empty();
    Text("Tips/GameTip")
        .SetText(
            any ? LanguageMgr::GetValue((*list)[Engine::Random::Range(0, static_cast<int>(list->size()))])
                : "");
    Owner().Need<Engine::SceneObject>("Tips/TipsBG").SetActive(any);
}

const std::vector<std::string>* Loading::ChooseGameTips() const {
    int level = Engine::Preferences::GetInt("CurLevel");
    if (level < tips->GameTipsOpen) return nullptr;
    bool plus = level >= tips->GameTipsPlusOpen && !tips->GameTipsPlus.empty() &&
                (tips->GameTips.empty() || Engine::Random::Range(0, 2) == 1);
    return plus ? &tips->GameTipsPlus : &tips->GameTips;
}
