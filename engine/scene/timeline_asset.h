#pragma once

#include <vector>

#include "engine/scene/animation_clip.h"
#include "engine/scene/playable.h"

namespace Engine {

// An animation of the track's object, or something else that a behaviour does meanwhile.
struct TimelineClip {
    std::string name;
    float start = 0, length = 0;  // Without a length it lasts as long as its animation.
    Ref<AnimationClip> animation;
    Ref<PlayableAsset> playable;

    float End() const { return start + (length > 0 || !animation ? length : animation->Length()); }

    void Fields(auto& io) {
        io("name", name);
        io("start", start);
        io("length", length);
        io("animation", animation);
        io("playable", playable);
    }
};

struct TimelineTrack {
    std::string name;
    std::vector<TimelineClip> clips;

    void Fields(auto& io) {
        io("name", name);
        io("clips", clips);
    }
};

// A scene that plays by itself: what happens when, on tracks that get their objects from who plays it.
//
//     {"tracks": [
//         {"name": "Cat", "clips": [{"animation": "Jump", "start": 0.5}]},
//         {"name": "Playable Track", "clips": [{"playable": "Meow", "start": 1, "length": 2}]}
//     ]}
class TimelineAsset : public Asset {
public:
    std::vector<TimelineTrack> tracks;

    float Length() const;  // Up to the end of its last clip.

    void Fields(auto& io) { io("tracks", tracks); }
};

}  // namespace Engine
