#pragma once

#include "engine/scene/component.h"
#include "script/lua/state.h"

// The scripts' clock: calls their beats at the three moments of each frame.
class LuaLooper : public Engine::Component {
public:
    Lua::State* state = nullptr;
    void Stop();  // Forgets the state.

    // Looks the beats up. Without one of them it throws and removes itself.
    void OnStart() override;
    void OnFrame(float step) override;
    void OnLateFrame(float step) override;
    void OnFixedStep(float step) override;
    void OnDestroyed() override { Stop(); }

private:
    struct Beat {
        Lua::Table table;
        Lua::Function run;
    };
    Beat Find(const char* name) const;

    Beat updateBeat, lateUpdateBeat, fixedUpdateBeat;
};
