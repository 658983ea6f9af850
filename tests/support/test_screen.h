/*
 * Sets a screen size, puts a canvas into a fresh world, and lets a test show templates on it,
 * click and look at the result. Clicking and drawing are static: they reach the engine's current
 * event system, cameras and layouts, not the members here. Time passes only through Step.
 */
#pragma once

#include <fstream>
#include <string>

#include "engine/device/screen.h"
#include "engine/draw/painter.h"
#include "engine/draw/screen_picture.h"
#include "engine/scene/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/event_system.h"
#include "tests/support/set_up.h"

// A world with one canvas, and a player who touches it.
class TestScreen {
public:
    explicit TestScreen(int width = 1334, int height = 750) {
        Engine::Screen::SetSize(width, height);
        SetUp::engine_ui();
        canvas.Add<Engine::Canvas>();
    }
    ~TestScreen() { Engine::Screen::SetSize(0, 0); }

    // Members start in this order and before the constructor's body, so the world exists when the
    // canvas object is created.
    Engine::World world;
    Engine::SceneObject& canvas = Engine::SceneObject::Create("Canvas");

    // Builds what a template file describes, on the canvas.
    Engine::SceneObject& Show(std::string_view json, const Engine::AssetFinder& assets = {}) {
        Engine::SceneObject& copy = Engine::Template::Read(json, "test", assets)->Root().Clone(&canvas);
        // One frame runs before the copy is handed back.
        Step();
        return copy;
    }
    void Step(float seconds = 0.02f) { world.Step(seconds); }

    static Engine::Vector2 CenterOf(const Engine::SceneObject& object) {
        auto corners = object.Need<Engine::LayoutRect>("").Corners();
        // Halfway between two opposite corners: (10, 20) and (110, 60) give (60, 40).
        return {(corners[0].x + corners[2].x) / 2, (corners[0].y + corners[2].y) / 2};
    }
    static void Click(Engine::Vector2 place) {
        auto& events = Engine::EventSystem::Current();
        // The pointer arrives unpressed, so the press and the release both happen at the place
        // itself.
        events.MovePointer(place, false);
        events.MovePointer(place, true);
        events.MovePointer(place, false);
    }
    static void Click(const Engine::SceneObject& object) { Click(CenterOf(object)); }

    static Engine::Ref<Engine::Texture> Picture() {
        Engine::DrawList list;
        // All three add to one list, and their order is the order of drawing.
        Engine::Camera::DrawAll(list);
        Engine::Layout::Draw(list);
        Engine::ScreenPicture::drawnLast(list);
        Engine::Painter painter;
        painter.Paint(list, Engine::Screen::Width(), Engine::Screen::Height());
        return painter.Picture();
    }
    // For a look at what a test sees.
    static void Save(const std::string& file) {
        std::ofstream(file, std::ios::binary) << Picture()->EncodePng();
    }
};
