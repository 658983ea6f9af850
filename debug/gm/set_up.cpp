/*
 * Registers the component classes of the panels and, if the settings allow it, prepares the panel
 * of game masters. The panel itself is made later, by a call posted to the main thread.
 */
#include "debug/gm/command_email.h"
#include "debug/gm/command_manager.h"
#include "debug/gm/confirm_panel_test_page.h"
#include "debug/gui/open_gm_panel.h"
#include "engine/assets/resources.h"
#include "engine/base/main_thread.h"
#include "engine/base/settings.h"
#include "kit/ui/overlay_canvas.h"

namespace {

// Without the setting the panel stays off.
struct GmAllowed {
    bool overlay = false;
    void Fields(auto& io) { io("overlay", overlay); }
};
const Engine::SettingsGroup<GmAllowed> gmAllowed("debug");

constexpr int belowToasts = 9000;  // They bring the server's answers.

void MakeGmPanel() {
    auto canvas = BKPublic::UI::OverlayCanvas("GmPanel", belowToasts);
    Engine::Resources::Load<Engine::Template>("Command/GmPanel")->Root().Clone(&*canvas);
}

}  // namespace

namespace SetUp {

void debug_gm() {
    // This comes before the look at the setting, so the classes are known either way.
    Engine::ComponentClass::Register<CommandManager, CommandChangeServer, CommandChangeStorage, CommandEmail,
                                     ConfirmPanelTest>();
    if (!gmAllowed->overlay) return;
    // The instance is looked up at the call, since the panel doesn't exist yet.
    Gui::openGmPanel = [] { CommandManager::Instance()->Open(); };
    Engine::MainThread::Post(&MakeGmPanel);  // The resources come after all set-ups.
}

}  // namespace SetUp
