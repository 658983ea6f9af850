#pragma once

#include <vector>

#include "engine/scene/animator.h"
#include "engine/scene/timeline_director.h"
#include "kit/foundation/singleton.h"

// Plays timelines, one at a time, on the scene's object "TimeLineManager". When that went with its scene, all
// do nothing until the next Init.
class TimeLineManager : public BKPublic::Singleton<TimeLineManager> {
public:
    using Name = const std::string&;

    void Init() override;
    void Destroy();
    void ChangeTimelineAsset(Name bundle, Name asset);
    void CleanTimelineAsset();

    // A track's object moves with its animations. Of tracks that share a name, the first counts.
    void CreateObject(Name trackName, Engine::SceneObject& object);
    Engine::Ref<Engine::Component> GetBind(Name trackName) const;
    // Those of all other tracks, except for the ones that nobody named.
    std::vector<Engine::Ref<Engine::Component>> GetBindExceptKey(Name trackName) const;

    void OnPlay();
    void OnPause();

private:
    bool HasDirector() const;
    std::optional<std::size_t> FindTrack(Name name) const;

    Engine::Ref<Engine::TimelineDirector> oDirector;
};
