#include "bindings/callbacks/rows.h"

using namespace Engine;

namespace CallbackTypes {

void presentation(Rows& rows) {
    rows.Add<void(Any), struct VideoEvent>("Engine", "VideoEvent");
    rows.Add<void(Any, Text), struct VideoError>("Engine", "VideoError");
    rows.Add<void(Any, double), struct VideoTime>("Engine", "VideoTime");
    rows.Add<void(Any, std::int64_t), struct VideoFrameReady>("Engine", "VideoFrameReady");
    rows.Add<Bindings::VideoLoaded>("Engine", "Action_VideoClip");
    rows.Add<void(Any), struct Playable>("Engine", "Action_Playable");
    rows.Add<void(Any, Any), struct Playable>("Engine", "Action_Playable_FrameData");
    rows.Add<void(Any), struct BonesUpdated>("Engine", "BonesUpdated");
    rows.Add<void(Any), struct SkeletonMeshMade>("Engine", "SkeletonMeshMade");
    rows.Add<void(Any), struct TrackEvent>("Engine", "TrackEvent");
    rows.Add<void(Any, Any), struct TrackEvent>("Engine", "TrackEvent_event");
    rows.Add<void(Any), struct SkeletonDrawn>("Engine", "SkeletonDrawn");
    rows.Add<void(Any), struct SkeletonInstruction>("Engine", "SkeletonInstruction");
}

}  // namespace CallbackTypes
