/*
 * Supplies the behaviour that runs for a CommonAsset clip. It passes the clip's playback events
 * straight to the static functions of TimeLineControl, which call the scripts' callbacks.
 */
#include "presentation/scene/timeline/common_asset.h"

#include "presentation/scene/timeline/time_line_control.h"

namespace {

// Keeps no state of its own, so listeners can tell clips apart only by the pointer handed on.
class CommonBehaviour : public Engine::PlayableBehaviour {
    using FrameInfo = Engine::FrameInfo;

    void OnGraphStart(const SharedPlayable& clip) override { TimeLineControl::OnGraphStart(clip); }
    void OnGraphStop(const SharedPlayable& clip) override { TimeLineControl::OnGraphStop(clip); }
    void OnBehaviourPlay(const SharedPlayable& clip, const FrameInfo& frame) override {
        TimeLineControl::OnBehaviourPlay(clip, frame);
    }
    void OnBehaviourPause(const SharedPlayable& clip, const FrameInfo& frame) override {
        TimeLineControl::OnBehaviourPause(clip, frame);
    }
    void PrepareFrame(const SharedPlayable& clip, const FrameInfo& frame) override {
        TimeLineControl::PrepareFrame(clip, frame);
    }
};

}  // namespace

std::unique_ptr<Engine::PlayableBehaviour> CommonAsset::CreatePlayable() const {
    return std::make_unique<CommonBehaviour>();
}
