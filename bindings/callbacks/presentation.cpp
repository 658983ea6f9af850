#include "bindings/callbacks/rows.h"
#include "engine/film/video_player.h"
#include "presentation/scene/timeline/time_line_control.h"

using namespace Engine;

namespace CallbackTypes {

void presentation(Rows& rows) {
    rows.Add<VideoPlayer::Told::Handler>("Engine", "VideoEvent");
    rows.Add<VideoPlayer::Failed::Handler>("Engine", "VideoError");
    rows.Add<void(Any, double), struct VideoTime>("Engine", "VideoTime");
    rows.Add<void(Any, std::int64_t), struct VideoFrameReady>("Engine", "VideoFrameReady");
    rows.Add<Bindings::VideoLoaded>("Engine", "Action_VideoClip");
    rows.Add<TimeLineControl::Told>("Engine", "Action_Playable");
    rows.Add<TimeLineControl::FrameTold>("Engine", "Action_Playable_FrameData");
    rows.Add<void(Any), struct BonesUpdated>("Engine", "BonesUpdated");
    rows.Add<void(Any), struct SkeletonMeshMade>("Engine", "SkeletonMeshMade");
    rows.Add<void(Any), struct TrackEvent>("Engine", "TrackEvent");
    rows.Add<void(Any, Any), struct TrackEvent>("Engine", "TrackEvent_event");
    rows.Add<void(Any), struct SkeletonDrawn>("Engine", "SkeletonDrawn");
    rows.Add<void(Any), struct SkeletonInstruction>("Engine", "SkeletonInstruction");
}

}  // namespace CallbackTypes
