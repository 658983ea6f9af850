/*
 * Stands between scripts and timelines, in both directions. Calls from scripts go to the one
 * TimeLineManager, which owns the choice of timeline and its bindings. Events come back from
 * CommonAsset clips through the On... functions and PrepareFrame, which call whatever delegate is
 * set. InitTimeLine has to come first, then ChangeTimelineAsset, then CreateObject, since bindings
 * are looked up in the current timeline.
 */
#pragma once

#include "presentation/scene/timeline/time_line_manager.h"

// How scripts play timelines, and what the clips of the kind CommonAsset tell them.
class TimeLineControl : public Engine::Component {
public:
    using Name = TimeLineManager::Name;
    using Playable = std::shared_ptr<Engine::Playable>;
    using Told = Engine::Delegate<void(Playable), struct PlayableToldName>;
    using FrameTold = Engine::Delegate<void(Playable, Engine::FrameInfo), struct PlayableToldName>;

    static void InitTimeLine() { Manager().Init(); }
    static void DestroyTimeLine() { Manager().Destroy(); }
    static void ChangeTimelineAsset(Name sPath, Name sName) { Manager().ChangeTimelineAsset(sPath, sName); }
    static void CleanTimelineAsset() { Manager().CleanTimelineAsset(); }
    static void CreateObject(Name sName, Engine::SceneObject& obj) { Manager().CreateObject(sName, obj); }
    // Null if there is no director, no timeline, no such track or nothing bound to it.
    static Engine::Ref<Engine::Component> GetObject(Name sName) { return Manager().GetBind(sName); }
    static std::vector<Engine::Ref<Engine::Component>> GetObjectExceptKey(Name sName) {
        return Manager().GetBindExceptKey(sName);
    }
    static void OnPlay() { Manager().OnPlay(); }
    static void OnPause() { Manager().OnPause(); }

    // Static, so all clips share them and they outlive a scene. A listener that captures something
    // shorter-lived must reset them before that goes.
    static inline Told OnStartCallBack, OnStopCallBack;
    static inline FrameTold OnBehaviourPlayCallBack, OnBehaviourPauseCallBack, OnPrepareFrameCallBack;

    static void OnGraphStart(const Playable& clip) { Tell(OnStartCallBack, clip); }
    static void OnGraphStop(const Playable& clip) { Tell(OnStopCallBack, clip); }
    static void OnBehaviourPlay(const Playable& clip, const Engine::FrameInfo& frame) {
        Tell(OnBehaviourPlayCallBack, clip, frame);
    }
    static void OnBehaviourPause(const Playable& clip, const Engine::FrameInfo& frame) {
        Tell(OnBehaviourPauseCallBack, clip, frame);
    }
    static void PrepareFrame(const Playable& clip, const Engine::FrameInfo& frame) {
        Tell(OnPrepareFrameCallBack, clip, frame);
    }

private:
    static TimeLineManager& Manager() { return *TimeLineManager::Instance(); }
    // A callback that nobody set is skipped, so scripts need to set only those they want.
    static void Tell(const auto& callback, const auto&... facts) {
        if (callback) callback(facts...);
    }
};
