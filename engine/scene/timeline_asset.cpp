/*
 * Takes the latest clip end over all tracks, whatever their order; without clips the length is 0.
 */
#include "engine/scene/timeline_asset.h"

namespace Engine {

float TimelineAsset::Length() const {
    float length = 0;
    for (const TimelineTrack& track : tracks)
        for (const TimelineClip& clip : track.clips) length = std::max(length, clip.End());
    return length;
}

}  // namespace Engine
