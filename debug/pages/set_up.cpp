/*
 * Opens the debug overlay at set-up if \"overlay\" in the \"debug\" settings is on, which it isn't
 * by default.
 */
#include "debug/pages/debuger_manager.h"
#include "engine/base/settings.h"

namespace {

struct DebugOverlay {
    bool overlay = false;

    void Fields(auto& io) { io("overlay", overlay); }
};
const Engine::SettingsGroup<DebugOverlay> debugOverlay("debug");

}  // namespace

namespace SetUp {

void debug_pages() {
    if (debugOverlay->overlay) DAvevorizi::DebugerManager::Open();
}

}  // namespace SetUp
