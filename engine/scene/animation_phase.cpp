/*
 * Keeps the running animation steps of a world and calls each once per frame with the time that
 * passed at its pace. Animate registers a step with the current world's phase, creating that phase
 * on first use; a step leaves by answering false.
 */
#include "engine/scene/animation_phase.h"

#include "engine/base/log.h"
#include "engine/scene/world.h"

namespace Engine {
namespace {

class AnimationPhase {
public:
    void Add(AnimationStep step, Pace pace) { entries_.push_back({std::move(step), pace}); }

    void Run(float /*step*/) {
        // Indexed by the value of Pace, so the order here must match that of the enum.
        const float passed[] = {StepOf(Pace::Game), StepOf(Pace::Real)};
        // A step may add others, which then begin in this same frame.
        for (std::size_t i = 0; i < entries_.size(); ++i) {
            const float step =
                std::exchange(entries_[i].fresh, false) ? 0 : passed[static_cast<int>(entries_[i].pace)];
            // Only emptied here and erased after the loop, so that the indices stay valid. Entries
            // are indexed because an added step may reallocate the vector.
            if (!Advance(entries_[i].step, step)) entries_[i].step = nullptr;
        }
        std::erase_if(entries_, [](const Entry& entry) { return !entry.step; });
    }

private:
    struct Entry {
        AnimationStep step;
        Pace pace;
        bool fresh = true;
    };

    // Takes the step by value: the vector may move its entries while the step runs. One that
    // throws is logged and stays registered.
    static bool Advance(AnimationStep advance, float step) {
        try {
            return advance(step);
        } catch (...) {
            Log::Exception(std::current_exception());
            return true;
        }
    }

    std::vector<Entry> entries_;
};

}  // namespace

void Animate(AnimationStep step, Pace pace) {
    // The world's event holds the phase, so each world has its own.
    static std::weak_ptr<AnimationPhase> current;
    // Fails once the former world has let go of its phase, and a new one is then made for the
    // current world.
    auto phase = current.lock();
    if (!phase) {
        current = phase = std::make_shared<AnimationPhase>();
        World::Current().animating.Add({phase, &AnimationPhase::Run});
    }
    phase->Add(std::move(step), pace);
}

}  // namespace Engine
