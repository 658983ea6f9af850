/*
 * Keeps one TimelineDirector on a scene object and finds its tracks by name. Init provides the
 * director, ChangeTimelineAsset gives it a timeline, CreateObject binds objects to tracks and
 * OnPlay starts it. Bindings go by track index, which FindTrack derives from the name. Without a
 * director, changing the timeline logs a warning, while the other calls quietly do nothing or
 * return null or an empty list.
 */
#include "presentation/scene/timeline/time_line_manager.h"

#include "engine/base/log.h"
#include "frame/packs/resource_mgr.h"

using Engine::SceneObject;
using Engine::TimelineDirector;

void TimeLineManager::Init() {
    auto object = SceneObject::Find("TimeLineManager");
    if (!object) object = SceneObject::Create("TimeLineManager");
    if (!object->Get<TimelineDirector>()) oDirector = object->Add<TimelineDirector>();
}

void TimeLineManager::Destroy() {
    // Takes the whole scene object away, not just the director on it.
    if (oDirector) oDirector->Owner().Destroy();
    oDirector = nullptr;
}

bool TimeLineManager::HasDirector() const {
    if (!oDirector) Engine::Log::Warning("TimelineDirector 组件未初始化");
    return static_cast<bool>(oDirector);
}

void TimeLineManager::ChangeTimelineAsset(Name bundle, Name asset) {
    if (!HasDirector()) return;
    oDirector->SetAsset(DAvevorizi::ResourceMgr::Instance()->LoadTimelineAsset(bundle, asset));
    // The next play starts from the beginning. Setting a timeline doesn't start it; OnPlay does.
    oDirector->initialTime = 0;
}

void TimeLineManager::CleanTimelineAsset() {
    if (!HasDirector()) return;
    oDirector->SetAsset(nullptr);
    oDirector->initialTime = 0;
}

// Among Cat, Dog and Bird, "Dog" gives 1. A result also proves that the director and its timeline
// exist, so callers may use oDirector without another check.
std::optional<std::size_t> TimeLineManager::FindTrack(Name name) const {
    if (!oDirector || !oDirector->Asset()) return std::nullopt;
    const auto& tracks = oDirector->Asset()->tracks;
    auto found = std::ranges::find(tracks, name, &Engine::TimelineTrack::name);
    if (found == tracks.end()) return std::nullopt;
    return static_cast<std::size_t>(found - tracks.begin());
}

void TimeLineManager::CreateObject(Name trackName, SceneObject& object) {
    // The Animator is added even if no track has this name.
    auto& animator = object.GetOrAdd<Engine::Animator>();
    if (auto track = FindTrack(trackName)) oDirector->SetBinding(*track, animator);
}

Engine::Ref<Engine::Component> TimeLineManager::GetBind(Name trackName) const {
    auto track = FindTrack(trackName);
    return track ? oDirector->Binding(*track) : nullptr;
}

// Unlike FindTrack, this leaves out every track of the given name, not just the first. Tracks
// without a binding stay in the list as null.
std::vector<Engine::Ref<Engine::Component>> TimeLineManager::GetBindExceptKey(Name trackName) const {
    std::vector<Engine::Ref<Engine::Component>> bound;
    if (!oDirector || !oDirector->Asset()) return bound;
    const auto& tracks = oDirector->Asset()->tracks;
    for (std::size_t track = 0; track < tracks.size(); ++track)
        if (tracks[track].name != trackName && tracks[track].name != "Playable Track")
            bound.push_back(oDirector->Binding(track));
    return bound;
}

void TimeLineManager::OnPlay() {
    if (oDirector) oDirector->Play();
}
void TimeLineManager::OnPause() {
    if (oDirector) oDirector->Pause();
}
