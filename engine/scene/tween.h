#pragma once

#include <cmath>
#include <concepts>
#include <memory>
#include <vector>

#include "engine/base/delegate.h"
#include "engine/base/vector.h"
#include "engine/scene/ease.h"
#include "engine/scene/pace.h"
#include "engine/scene/routine.h"

namespace Engine {

enum class LoopKind { Restart, BackAndForth };
using TweenCallback = Delegate<void(), struct TweenCallbackName>;
template <class T>
using TweenGetter = Delegate<T(), struct TweenGetterName>;
template <class T>
using TweenSetter = Delegate<void(T), struct TweenSetterName>;

// Moves a value to another over time. A routine can wait for its end. At its end it lets go of its callbacks,
// and with them of all that they hold, so it can't play again.
//
//     auto fade = Tween::FromTo<float>(1, 0, [=](float alpha) { group->alpha = alpha; }, 0.5f);
//     fade->completed.Add([] { World::Current().LoadScene("Login"); });
//     fade->Play(this);
class Tween : public Wait, public std::enable_shared_from_this<Tween> {
public:
    // Starts from what the value is when its turn comes.
    template <class T>
    static std::shared_ptr<Tween> To(TweenGetter<T> get, TweenSetter<T> set, T to, float seconds);
    template <class T>
    static std::shared_ptr<Tween> FromTo(T from, T to, TweenSetter<T> set, float seconds) {
        return To<T>([=] { return from; }, std::move(set), to, seconds);
    }

    // To be chosen before it plays.
    Ease ease = Ease::OutQuad;
    float delay = 0;
    int loops = 1;  // Below 0 for ever.
    LoopKind loopKind = LoopKind::Restart;
    Pace pace = Pace::Game;  // A part of a sequence keeps that one's.
    Event<> updated, completed;

    void Play(Ref<Object> owner = nullptr);  // From its beginning; ends with the owner if it has one.
    void Stop();                             // Where it is, without completing.
    bool Running() const { return running_; }
    bool Done() override { return !running_; }

    float Length() const { return delay + seconds_ * static_cast<float>(std::max(loops, 1)); }

protected:
    explicit Tween(float seconds) : seconds_(seconds) {}

    virtual void Begin() {}
    virtual void NextRound() {}
    virtual void SetOver(bool over);  // Nothing more happens in this round; or all may, from its beginning.
    virtual void Show(float progress) = 0;
    virtual void LetGo() {}

    float seconds_;

private:
    friend class Sequence;

    bool Advance(float step);
    void Seek(double time);
    void End();

    Ref<Object> owner_;
    double time_ = 0;  // An endless one may play for weeks, and a float would stand still.
    std::int64_t round_ = 0;
    bool owned_ = false, running_ = false, listed_ = false;
    bool begun_ = false, over_ = false, ended_ = false, isPart_ = false;
};

// Tweens, pauses and callbacks one after the other. It plays like a tween, but never backwards.
class Sequence : public Tween {
public:
    Sequence() : Tween(0) { ease = Ease::Linear; }

    void Append(std::shared_ptr<Tween> tween);
    void Join(std::shared_ptr<Tween> tween);  // Starts together with the one appended last.
    void AppendInterval(float seconds) { seconds_ += seconds; }
    void AppendCallback(const TweenCallback& callback);

private:
    using Tween::loopKind;
    struct Step {
        float start;
        std::shared_ptr<Tween> tween;
    };

    void Add(float start, std::shared_ptr<Tween> tween);
    void Begin() override;
    void NextRound() override;
    void SetOver(bool over) override;
    void Show(float progress) override;
    void LetGo() override;

    std::vector<Step> steps_;
    float lastStart_ = 0;
};

namespace Detail {

template <class T>
T Mix(const T& from, const T& to, float progress) {
    if constexpr (std::integral<T>)
        return from + static_cast<T>(std::lround(static_cast<float>(to - from) * progress));
    else
        return from + (to - from) * progress;
}
template <>
inline Color Mix(const Color& from, const Color& to, float progress) {
    auto mix = [progress](float a, float b) { return a + (b - a) * progress; };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

template <class T>
class ValueTween final : public Tween {
public:
    ValueTween(TweenGetter<T> get, TweenSetter<T> set, T to, float seconds)
        : Tween(seconds), get_(std::move(get)), set_(std::move(set)), to_(to) {}

private:
    void Begin() override { from_ = get_(); }
    void Show(float progress) override { set_(Mix(from_, to_, progress)); }
    void LetGo() override {
        get_ = nullptr;
        set_ = nullptr;
    }

    TweenGetter<T> get_;
    TweenSetter<T> set_;
    T from_{}, to_;
};

}  // namespace Detail

template <class T>
std::shared_ptr<Tween> Tween::To(TweenGetter<T> get, TweenSetter<T> set, T to, float seconds) {
    if (!get || !set) throw MissingArgumentError("a tween needs a function that takes its values");
    return std::make_shared<Detail::ValueTween<T>>(std::move(get), std::move(set), to, seconds);
}

}  // namespace Engine
