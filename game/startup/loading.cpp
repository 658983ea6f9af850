/*
 * Moves the progress bar, writes the panel's texts and changes the game tip. Refresh draws at once
 * or starts Grow, and both go through Draw, the one place that changes curProgress. Parts are
 * looked up by path at each use, so one that is absent is skipped.
 */
#include "game/startup/loading.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/device/preferences.h"
#include "presentation/language/language_mgr.h"

using DAvevorizi::LanguageMgr;

void Loading::OnStart() {
    auto now = Engine::Clock::Now().time_since_epoch();
    // The seed is the millisecond within the current second, 0 to 999, so that starts differ in
    // their tips.
    Engine::Random::Seed(std::chrono::duration_cast<std::chrono::milliseconds>(now).count() % 1000);
    Repeat(0, 7, {this, &Loading::RefreshGameTip});
}

void Loading::Refresh(float progress) {
    progress = std::clamp(progress, 0.0f, 1.0f);
    // An earlier Grow has to end first, or two routines would move the bar at once.
    StopSmoothCo();
    // A component that isn't running can't grow frame by frame, so it takes the value at once, as
    // a step back does.
    if (progress < curProgress || !Running())
        Draw(progress);
    else
        _coSmooth = StartRoutine(Grow(progress));
}

Engine::Routine Loading::Grow(float progress) {
    while (curProgress < progress) {
        // From 0 to 0.5 it draws 0.05 right away and the rest in steps over about nine more
        // frames. The minimum makes the last step land on the target, which ends the loop.
        Draw(std::min(curProgress + 0.05f, progress));
        co_await Engine::NextFrame();
    }
}

void Loading::Draw(float progress) {
    curProgress = progress;
    if (auto bar = Owner().Child("Progress/effects/ProgressBar"))
        bar->transform.localScale = {progress * 100, 100, 1};
    // The light runs from -391.5 at 0 to 391.5 at 1, so half way it stands at 0.
    if (auto light = Owner().Child("Progress/effects/ProgressEffect"))
        light->transform.localPosition = {progress * 783 - 391.5f, 0, 0};
}

void Loading::Write(const char* path, const std::string& text) const {
    auto place = Owner().Child(path);
    if (auto label = place ? place->Get<Engine::Label>() : nullptr) label->SetText(text);
}

void Loading::RefreshTip(const std::string& tip) { Write("Tips/ProgressTip", tip); }

void Loading::RefreshVersion(const std::string& appVersion, int patchVersion) {
    Write("Tips/Version", LanguageMgr::GetValue("script_27") + appVersion + " " +
                              LanguageMgr::GetValue("script_26") + std::to_string(patchVersion));
}

void Loading::RefreshGameTip() {
    if (!tips) return;
    const auto* list = ChooseGameTips();
    bool any = list && !list->empty();
    const std::string tip =
        any ? LanguageMgr::GetValue((*list)[Engine::Random::Range(0, static_cast<int>(list->size()))]) : "";
    // Without a tip the old text is cleared and its background hidden.
    Write("Tips/GameTip", tip);
    if (auto ground = Owner().Child("Tips/TipsBG")) ground->SetActive(any);
}

const std::vector<std::string>* Loading::ChooseGameTips() const {
    int level = Engine::Preferences::GetInt("CurLevel");
    if (level < tips->GameTipsOpen) return nullptr;
    // With both lists open and filled, a draw of 0 or 1 picks one. If the first is empty, the
    // second is taken without a draw. The list returned may still be empty, which the caller
    // checks.
    bool plus = level >= tips->GameTipsPlusOpen && !tips->GameTipsPlus.empty() &&
                (tips->GameTips.empty() || Engine::Random::Range(0, 2) == 1);
    return plus ? &tips->GameTipsPlus : &tips->GameTips;
}
