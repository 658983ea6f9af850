/*
 * Plays a TimelineAsset. Start makes a Run for each clip that is not yet over at initialTime,
 * OnLateFrame moves the time on, and Advance takes each Run from Waits through Runs to Over while
 * it drives the animation and tells the behaviour. Callbacks may stop or restart the director, so
 * the loops walk copies of runs_, whose shared pointers keep each Run alive.
 */
#include "engine/scene/timeline_director.h"

#include "engine/scene/world.h"

namespace Engine {

struct TimelineDirector::Run {
    enum class Stage { Waits, Runs, Over };

    TimelineClip clip;
    std::size_t track;
    std::shared_ptr<Playable> playable;
    std::shared_ptr<PlayableBehaviour> behaviour;  // None for an animation.
    std::shared_ptr<ClipPlayback> animation;
    Stage stage = Stage::Waits;
};

namespace {

FrameInfo Now() { return {World::Current().time.frame, World::Current().time.step}; }

}  // namespace

void TimelineDirector::SetAsset(Ref<TimelineAsset> asset) {
    if (asset == asset_) return;
    Stop();
    // Bindings go by track number, which means nothing in another asset.
    bindings_.clear();
    asset_ = std::move(asset);
}

Ref<Component> TimelineDirector::Binding(std::size_t track) const {
    auto found = bindings_.find(track);
    return found == bindings_.end() ? nullptr : found->second;
}
void TimelineDirector::SetBinding(std::size_t track, Ref<Component> bound) {
    bindings_[track] = std::move(bound);
}

void TimelineDirector::Play() {
    if (state_ == State::Playing || !asset_ || !Running()) return;
    bool paused = state_ == State::Paused;
    state_ = State::Playing;
    // After a pause, time and runs are still there, and only behaviours in the middle of their
    // clip are told.
    paused ? TellRunning(Runs(runs_), State::Playing) : Start();
}

void TimelineDirector::Pause() {
    if (state_ != State::Playing) return;
    state_ = State::Paused;
    TellRunning(Runs(runs_), State::Paused);
}

void TimelineDirector::Stop() {
    // State and runs are cleared before anyone is told, so a Stop from a callback finds nothing to
    // do and a Play begins with an empty list.
    State before = std::exchange(state_, State::Stopped);
    Runs runs = std::exchange(runs_, {});
    // After a pause the behaviours have already had their OnBehaviourPause.
    if (before == State::Playing) TellRunning(runs, State::Stopped);
    for (const auto& run : runs)
        if (run->behaviour) run->behaviour->OnGraphStop(run->playable);
}

void TimelineDirector::Start() {
    time_ = initialTime;
    fresh_ = true;
    for (std::size_t track = 0; track < asset_->tracks.size(); ++track)
        for (const TimelineClip& clip : asset_->tracks[track].clips) {
            // With an initialTime of 2, a clip that ends at 1.5 is left out, while one that ends
            // at 2 still gets one frame.
            if (clip.End() < initialTime) continue;
            auto run = std::make_shared<Run>(clip, track);
            // The length comes from End, because clip.length may be 0 when the animation sets it.
            run->playable = std::make_shared<Playable>(clip.name, clip.End() - clip.start, 0.0f, this);
            if (clip.playable) run->behaviour = clip.playable->CreatePlayable();
            runs_.push_back(std::move(run));
        }
    for (const auto& run : Runs(runs_))
        if (run->behaviour) run->behaviour->OnGraphStart(run->playable);
}

void TimelineDirector::TellRunning(const Runs& runs, State state) {
    for (const auto& run : runs) {
        if (!run->behaviour || run->stage != Run::Stage::Runs) continue;
        if (state == State::Playing)
            run->behaviour->OnBehaviourPlay(run->playable, Now());
        else
            run->behaviour->OnBehaviourPause(run->playable, Now());
    }
}

void TimelineDirector::OnLateFrame(float step) {
    if (state_ != State::Playing) return;
    // The first frame after Start shows initialTime itself, without a step.
    if (!std::exchange(fresh_, false)) time_ += step;
    // Whoever is told of a clip may stop all or play something else.
    for (const auto& run : Runs(runs_)) {
        Advance(*run, Now());
        // If fresh_ is set again, a callback has restarted the director, and the rest of this copy
        // belongs to the earlier playing.
        if (state_ != State::Playing || fresh_) return;
    }
    if (!asset_ || time_ >= asset_->Length()) Stop();
}

void TimelineDirector::Advance(Run& run, const FrameInfo& frame) {
    if (run.stage == Run::Stage::Over || time_ < run.clip.start) return;
    run.playable->time = std::min(time_ - run.clip.start, run.playable->length);
    if (run.stage == Run::Stage::Waits) {
        run.stage = Run::Stage::Runs;
        // Looked up when the clip begins, so a later SetBinding does not affect it.
        auto bound = Binding(run.track);
        if (run.clip.animation && bound)
            run.animation =
                std::make_shared<ClipPlayback>(bound->Owner(), run.clip.animation, run.playable->time);
        if (run.behaviour) run.behaviour->OnBehaviourPlay(run.playable, frame);
    }
    if (run.animation) {
        run.animation->Advance(frame.step);
        run.animation->Show();
        run.animation->TellEvents();
    }
    if (run.behaviour) run.behaviour->PrepareFrame(run.playable, frame);
    // A clip from 1.00 to 1.01 that falls between frames at 0.99 and 1.02 still begins, gets one
    // PrepareFrame and ends, all in this call.
    if (time_ < run.clip.End()) return;
    run.stage = Run::Stage::Over;
    if (run.behaviour) run.behaviour->OnBehaviourPause(run.playable, frame);
}

}  // namespace Engine
