#pragma once

#include "engine/base/log.h"
#include "engine/scene/component.h"

namespace Engine {

// The components that get a step, in the order in which they started. Where one is off or gone, one that does
// nothing stands in for it: the walk asks no questions, and nobody else moves.
class StepList {
public:
    explicit StepList(std::size_t Component::* slot) : slot_(slot) {}

    void Add(Component& component) {
        component.*slot_ = stepping_.size();
        stepping_.push_back(&component);
        places_.push_back(&component);
    }
    void Remove(Component& component) {
        Switch(component, false);
        places_[component.*slot_] = nullptr;
        ++empty_;
    }
    void Switch(Component& component, bool on) { stepping_[component.*slot_] = on ? &component : &idle_; }

    // Calls `step` for each that is on, but not for what is added meanwhile. An error ends one call only, and
    // costs nothing while there is none.
    void Run(auto step) {
        std::size_t next = 0;
        for (const std::size_t end = stepping_.size(); next < end;) {
            try {
                while (next < end) step(*stepping_[next++]);
            } catch (...) {
                Log::Exception(std::current_exception());
            }
        }
        if (empty_ * 2 > places_.size()) Close();
    }

private:
    void Close() {
        std::size_t kept = 0;
        for (std::size_t i = 0; i < places_.size(); ++i) {
            if (!places_[i]) continue;
            places_[i]->*slot_ = kept;
            stepping_[kept] = stepping_[i];
            places_[kept++] = places_[i];
        }
        stepping_.resize(kept);
        places_.resize(kept);
        empty_ = 0;
    }

    static inline Component idle_;

    std::size_t Component::* slot_;
    std::vector<Component*> stepping_, places_;  // Who is called, and to whom the place belongs.
    std::size_t empty_ = 0;
};

}  // namespace Engine
