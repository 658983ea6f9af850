/*
 * Sets up the global settings, drawing, folders and resources that an app needs, on a temporary
 * storage folder, and takes bundles, resources and settings down again at the end.
 */
#pragma once

#include "engine/assets/resources.h"
#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "kit/foundation/files/pub_ab_manager.h"
#include "tests/support/set_up.h"
#include "tests/support/temp_folder.h"
#include "tools/packed_content/packed_content.h"

// A freshly installed app with the project's own content and settings in its package.
class GameContent {
public:
    GameContent() {
        Engine::Settings::Load("settings/host");
        SetUp::engine_draw();
        Engine::Application::SetUp(storage_.Path(), PackedContent() / "package");
        // PackagedLocation is asked only after SetUp was given the package folder.
        Engine::Resources::Open(
            Engine::Bundle::FromFile(Engine::Application::PackagedLocation() + "/resources"));
    }
    ~GameContent() {
        BKPublic::PubABManager::Clean();
        Engine::Resources::Open(nullptr);
        Engine::Settings::Clear();
    }

private:
    // Outlives the destructor's body, so the folder is still there while bundles and resources
    // close.
    TempFolder storage_;
};
