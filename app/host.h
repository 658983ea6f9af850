#pragma once

#include <memory>

#include "app/options.h"
#include "app/phone_dialog.h"
#include "engine/audio/audio_output.h"
#include "engine/draw/window.h"
#include "engine/input/input.h"
#include "engine/input/system_events.h"
#include "engine/scene/world.h"

// The installed game on its device, from the first scene on. The settings are read before.
class Host {
public:
    explicit Host(const Options& options);
    ~Host();

    void Run();  // Frame by frame, until the game or the player quits.
    void Step(float seconds);
    Engine::Ref<Engine::Texture> Picture();  // Of what is on the screen now.

private:
    void ShowFrame();
    int FrameRate() const;

    Options options_;
    Engine::World world_;
    Engine::Input input_{world_};
    Engine::AudioOutput audio_;
    std::unique_ptr<Engine::Window> window_;
    std::unique_ptr<Engine::SystemEvents> events_;
    Engine::DrawList seen_;
    PhoneDialog phoneDialog_;
    float sinceSaved_ = 0;
};
