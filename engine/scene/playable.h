#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/asset.h"

namespace Engine {

class TimelineDirector;

// One clip of a timeline that is being played, as its behaviour sees it.
struct Playable {
    std::string name;  // The clip's.
    float length = 0;
    float time = 0;  // Since the clip began.
    Ref<TimelineDirector> director;
};

struct FrameInfo {
    std::uint64_t frame = 0;
    float step = 0;  // In seconds.
};

// What a clip does that is no animation. One is made for each clip whenever its timeline starts, and is told
// how it gets on.
class PlayableBehaviour {
public:
    using SharedPlayable = std::shared_ptr<Playable>;

    virtual ~PlayableBehaviour() = default;
    virtual void OnGraphStart(const SharedPlayable&) {}  // The whole timeline does.
    virtual void OnGraphStop(const SharedPlayable&) {}
    virtual void OnBehaviourPlay(const SharedPlayable&, const FrameInfo&) {}
    virtual void OnBehaviourPause(const SharedPlayable&, const FrameInfo&) {}  // Also at its end.
    virtual void PrepareFrame(const SharedPlayable&, const FrameInfo&) {}
};

// A kind of clip, to which a timeline refers by name.
class PlayableAsset : public Asset {
public:
    virtual std::unique_ptr<PlayableBehaviour> CreatePlayable() const = 0;
};

}  // namespace Engine
