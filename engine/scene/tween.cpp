#include "engine/scene/tween.h"

#include <algorithm>
#include <limits>

#include "engine/scene/animation_phase.h"

namespace Engine {
namespace {

class Callback final : public Tween {
public:
    Callback() : Tween(0) {}

private:
    void Show(float) override {}
};

}  // namespace

void Tween::Play(Ref<Object> owner) {
    if (ended_) throw Error("the tween has ended; make another one");
    owner_ = owner;
    owned_ = static_cast<bool>(owner);
    begun_ = false;
    SetOver(true);  // For the rest of this frame, which may be in the midst of it.
    time_ = 0;
    running_ = true;
    if (!std::exchange(listed_, true)) Animate({shared_from_this(), &Tween::Advance}, pace);
}

void Tween::Stop() {
    running_ = false;
    // A long frame may have reached the end already, but then it may play again, too.
    if (!over_ || !begun_) time_ = 0;
    SetOver(true);
}

void Tween::SetOver(bool over) {
    over_ = over;
    round_ = 0;
}

bool Tween::Advance(float step) {
    bool abandoned = owned_ && !owner_;
    if (abandoned) running_ = false;
    if (running_) {
        time_ += step;
        // Settled before anything is called, so that an error in a callback doesn't bring the end about
        // again.
        running_ = loops < 0 || time_ < Length();
        Seek(time_);
    }
    if (abandoned || (!running_ && loops >= 0 && time_ >= Length())) End();
    return listed_ = running_;
}

void Tween::End() {
    ended_ = true;
    updated.Clear();
    completed.Clear();
    LetGo();
}

void Tween::Seek(double time) {
    if (time < delay) return;
    if (!std::exchange(begun_, true)) {
        SetOver(false);
        Begin();
    }
    const bool over = loops >= 0 && time >= Length();
    const double rounds = seconds_ > 0 ? (time - delay) / seconds_ : 0;
    // Rounded sums may reach the end of the last round a moment before the end of all.
    const auto last = loops < 0 ? std::numeric_limits<std::int64_t>::max() : std::max(loops, 1) - 1;
    const auto round = over ? last : std::min(static_cast<std::int64_t>(rounds), last);
    constexpr int mostAtOnce = 100;  // An endless one may have missed a night behind another app.
    if (loops < 0) round_ = std::max(round_, round - mostAtOnce);
    // A callback may stop it, play it from its beginning or remove its owner.
    auto goesOn = [this] { return !over_ && begun_ && (!owned_ || owner_); };
    for (; round_ < round && goesOn(); ++round_) NextRound();
    if (!goesOn()) return;
    const float progress = over ? 1 : std::min(static_cast<float>(rounds - round), 1.0f);
    bool back = loopKind == LoopKind::BackAndForth && round % 2;
    Show(Eased(ease, back ? 1 - progress : progress));
    updated();
    if (over && !std::exchange(over_, true)) completed();
}

void Sequence::Append(std::shared_ptr<Tween> tween) { Add(seconds_, std::move(tween)); }
void Sequence::Join(std::shared_ptr<Tween> tween) { Add(lastStart_, std::move(tween)); }

void Sequence::AppendCallback(const TweenCallback& callback) {
    if (!callback) throw MissingArgumentError("a sequence needs a function to call");
    auto step = std::make_shared<Callback>();
    step->completed.Add(callback);
    Append(std::move(step));
}

void Sequence::Add(float start, std::shared_ptr<Tween> tween) {
    if (Need(tween).loops < 0) throw ArgumentError("a part of a sequence must have an end");
    if (tween.get() == this || tween->isPart_ || isPart_)
        throw ArgumentError("a part belongs to one sequence, and takes no parts itself from then on");
    tween->isPart_ = true;
    lastStart_ = start;
    seconds_ = std::max(seconds_, start + tween->Length());
    steps_.push_back({start, std::move(tween)});
}

void Sequence::Begin() {
    loopKind = LoopKind::Restart;
    for (const Step& step : steps_) step.tween->begun_ = false;
}

void Sequence::SetOver(bool over) {
    Tween::SetOver(over);
    for (const Step& step : steps_) step.tween->SetOver(over);
}

void Sequence::NextRound() {
    Show(1);
    for (const Step& step : steps_) step.tween->SetOver(false);
}

void Sequence::LetGo() {
    for (const Step& step : steps_) step.tween->End();
}

void Sequence::Show(float progress) {
    float time = progress * seconds_;
    for (std::size_t i = 0; i < steps_.size(); ++i) {  // A callback may add some.
        const auto [start, tween] = steps_[i];
        if (time < start || tween->over_) continue;
        float length = tween->Length();
        tween->Seek(time >= start + length ? length : time - start);
    }
}

}  // namespace Engine
