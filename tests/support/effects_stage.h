#pragma once

#include "engine/draw/sprite_renderer.h"
#include "tests/support/game_content.h"
#include "tests/support/test_screen.h"

// A small screen with the project's own shaders, and a scene of two units' height behind the widgets.
struct EffectsStage {
    EffectsStage() {
        SetUp::presentation_effects();
        camera.Owner().tag = "MainCamera";
        camera.orthographicSize = 1;
        camera.background = {0, 0, 0, 1};
        camera.Place().localPosition = {0, 0, -5};
    }

    // A square of one unit in one colour.
    Engine::SpriteRenderer& AddSquare(Engine::Pixel pixel, Engine::Vector3 place = {}) {
        auto texture = Engine::Asset::Make<Engine::Texture>(10, 10);
        texture->SetPixels(std::vector<Engine::Pixel>(100, pixel));
        auto& square = Engine::SceneObject::Create("square").Add<Engine::SpriteRenderer>();
        square.sprite = Engine::Sprite::Of(*texture);
        square.sprite->pixelsPerUnit = 10;
        square.Place().localPosition = place;
        return square;
    }
    // What a template file describes, with assets of the app itself.
    static Engine::SceneObject& Make(std::string_view json) {
        auto assets = [](const std::string& name, std::string_view wanted, auto fits) {
            return Engine::Resources::Find(name, {wanted, fits});
        };
        return Engine::Template::Read(json, "test", assets)->Root().Clone();
    }
    static Engine::Pixel At(int x, int y) { return TestScreen::Picture()->At(x, y); }
    static Engine::Ref<Engine::Material> Of(const char* shader) {
        return Engine::Material::Of(Engine::Shader::Find(shader));
    }

    GameContent content;
    TestScreen screen{200, 100};
    Engine::Camera& camera = Engine::SceneObject::Create("camera").Add<Engine::Camera>();
};
