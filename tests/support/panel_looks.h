/*
 * Checks how a panel looks and whether it can be used, on several screen sizes and in several
 * languages. CheckEverywhere builds a fresh app and screen for each combination, has the caller
 * show the panel and then runs Check, which judges the text's vertices and the controls' centres.
 */
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <functional>
#include <ranges>

#include "engine/draw/screen_picture.h"
#include "engine/scene/animator.h"
#include "engine/ui/label.h"
#include "engine/ui/selectable.h"
#include "kit/foundation/texts/translator_manager.h"
#include "tests/support/game_content.h"
#include "tests/support/set_up.h"
#include "tests/support/test_screen.h"

namespace PanelLooks {

// Texts must stay in their box and on the screen, and a finger must reach every control.
inline void Check() {
    Engine::Rect screen = Engine::ScreenPicture::Area();
    for (const auto& shown : Engine::Layout::Shown()) {
        auto label = shown.graphic.As<Engine::Label>();
        if (!label) continue;
        Engine::Rect box = label->Frame().Area();
        // The box is compared in the label's own coordinates, with one unit to spare on each side;
        // the screen is compared with the place the vertex is drawn at.
        for (const Engine::Vertex& vertex : label->CurrentMesh().vertices) {
            auto [x, y] = vertex.position;
            Engine::Vector2 place = shown.place(vertex.position);
            bool inBox = x > box.x - 1 && x < box.Right() + 1 && y > box.y - 1 && y < box.Top() + 1;
            // A clip other than the whole screen means a scrolling area, whose text may lie
            // outside the screen until it's scrolled in.
            bool scrolls = shown.clip != screen;
            // The first bad vertex ends Check, so the controls below aren't looked at then; a bad
            // control lets the loop go on.
            ASSERT_TRUE(inBox && (scrolls || screen.Contains(place)))
                << label->Owner().Name() << ": " << label->Text();
        }
    }
    for (const auto& control : Engine::World::Current().FindAll<Engine::Selectable>()) {
        Engine::Vector2 center = TestScreen::CenterOf(control->Owner());
        // A control whose centre its own clip hides can't be touched now but can be scrolled to,
        // so it passes.
        bool scrolledAway = std::ranges::any_of(Engine::Layout::Shown(), [&](const auto& shown) {
            return &shown.graphic->Owner() == &control->Owner() && !shown.clip.Contains(center);
        });
        // What is hit may be a part of the control, such as its label; something else lying on top
        // fails.
        auto touched = Engine::EventSystem::Current().ObjectAt(center);
        EXPECT_TRUE(scrolledAway || (touched && touched->IsInside(control->Owner())))
            << control->Owner().Name();
    }
}

// Shows a panel on a phone, a tablet and a long phone, in Chinese and in English unless others are named.
// With PICTURES=FOLDER in the environment it saves there what it saw.
inline void CheckEverywhere(const std::string& name, const std::function<void(TestScreen&)>& show,
                            std::initializer_list<const char*> languages = {"SimplifiedChinese", "English"}) {
    using BKPublic::XB::International::TranslatorManager;
    const char* pictures = std::getenv("PICTURES");
    for (auto [width, height] : {std::pair{1334, 750}, {2048, 1536}, {2340, 1080}})
        for (const char* language : languages) {
            // For example "shop-1334-English", both in failure messages and as the picture's name.
            std::string place = name + "-" + std::to_string(width) + "-" + language;
            SCOPED_TRACE(place);
            // Made anew each round and destroyed after the screen, so no language or panel carries
            // over.
            GameContent content;
            TestScreen screen(width, height);
            Engine::ComponentClass::Register<Engine::Animator>();
            SetUp::kit_ui();
            // Before show, so that the panel's texts are made in this language.
            TranslatorManager::Instance()->InitData(language);
            // A plain backdrop that fills the screen behind the panel.
            screen.Show(R"({"LayoutRect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]},
                            "Image": {"color": "#7fb3c8"}})");
            show(screen);
            Check();
            // Reached even when Check has failed, so the picture shows what was wrong.
            if (pictures) TestScreen::Save(std::string(pictures) + "/" + place + ".png");
        }
}

}  // namespace PanelLooks
