/*
 * Runs the scripts' beats by calling the Run function of three global tables, with the table
 * itself as first argument. OnStart finds them once and keeps the handles. Stop drops these and
 * clears state, which turns the frame methods into no-ops.
 */
#include "script/lua_looper.h"

#include "engine/base/text.h"
#include "engine/scene/world.h"

void LuaLooper::Stop() {
    updateBeat = lateUpdateBeat = fixedUpdateBeat = {};
    state = nullptr;
}

LuaLooper::Beat LuaLooper::Find(const char* name) const {
    auto table = state->FindTable(name);
    if (!table) throw Lua::ScriptError(Engine::Format(Lua::ErrorText::noTable, name));
    return {table, table.Get<Lua::Function>("Run")};
}

void LuaLooper::OnStart() {
    if (!state) return;
    try {
        updateBeat = Find("UpdateBeat");
        lateUpdateBeat = Find("LateUpdateBeat");
        fixedUpdateBeat = Find("FixedUpdateBeat");
    } catch (...) {
        Destroy();
        // Also releases the beats that were found before the failure.
        Stop();
        throw;
    }
}

void LuaLooper::OnFrame(float step) {
    if (!state) return;
    updateBeat.run(updateBeat.table, step, Engine::World::Current().time.unscaledStep);
    // The beat may have ended the scripts, and Stop clears state then, so it is checked again.
    if (state) state->FreeReleased();
}

void LuaLooper::OnLateFrame(float /*step*/) {
    if (state) lateUpdateBeat.run(lateUpdateBeat.table);
}

void LuaLooper::OnFixedStep(float step) {
    if (state) fixedUpdateBeat.run(fixedUpdateBeat.table, step);
}
