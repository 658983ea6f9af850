#include <gmock/gmock.h>

#include "kit/account_dialogs/agreement/agreement_dialogs.h"
#include "tests/support/account_stage.h"
#include "tests/support/gamepad_player.h"

namespace {

// Plays the sample game from the sofa.
struct SofaPlayer : AccountStage {
    SofaPlayer() : AccountStage("English") {
        BKPublic::DaDed::Vessel::UI::AgreementDialog::isOpened = true;
        GamepadPlayer::LetIn(true);
    }

    static Engine::Ref<Engine::SceneObject> Selected() { return Engine::EventSystem::Current().Selected(); }
    void Press(Engine::GamepadControl control) {
        gamepad->Press(control);
        Frames(2);
        gamepad->Release(control);
        Frames(10);
    }
    void Push(Engine::Vector2 way) {
        gamepad->MoveStick(Engine::Stick::Left, way);
        Frames(1);
        gamepad->MoveStick(Engine::Stick::Left, {});
        Frames(2);
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) host->Step(0.02f);
    }
    // Moves the selection there, the way that a player would.
    void GoTo(const std::string& text) {
        WaitFor(text);
        const auto goal = TestScreen::CenterOf(*Text(text));
        for (int tries = 0; tries < 40; ++tries) {
            if (!Selected()) return Push({0, 1});
            if (Text(text)->IsInside(*Selected())) return;
            Engine::Vector2 way = goal - TestScreen::CenterOf(*Selected());
            bool across = std::abs(way.x) > std::abs(way.y);
            Push(across ? Engine::Vector2{way.x > 0 ? 1.0f : -1.0f, 0} : Engine::Vector2{0, way.y > 0 ? 1.0f : -1.0f});
        }
        ADD_FAILURE() << "the stick doesn't lead to " << text << " but to " << Selected()->Name();
    }
    void Save(const std::string& name) {
        if (const char* pictures = std::getenv("PICTURES"))
            Engine::ReplaceFile(Engine::Path(pictures) / (name + ".png"), host->Picture()->EncodePng());
    }

    std::shared_ptr<Engine::Gamepad> gamepad =
        Engine::Input::Current().AttachGamepad("sofa", Engine::GamepadStyle::XboxOne);
};

}  // namespace

TEST(Sofa, TheSampleIsPlayedByGamepadAlone) {
    using enum Engine::GamepadControl;
    SofaPlayer player;
    for (auto& t : player.log.Texts(Engine::LogKind::Error)) std::cout << t << "\n";
    player.WaitFor("Lists and texts");
    std::vector<std::string> menu;
    for (const auto& label : Engine::World::Current().FindAll<Engine::Label>()) {
        auto above = label->Owner().Parent();
        if (above && above->Parent() && above->Parent()->Name() == "Menu") menu.push_back(label->Text());
    }
    for (const std::string& title : menu) {
        player.GoTo(title);
        player.Save("menu-" + title);
        player.Press(Action1);
        player.Frames(20);
        player.Save("open-" + title);
        std::cout << title << " selected " << (player.Selected() ? player.Selected()->Name() : "none") << "\n";
        player.Press(Action2);
        player.Frames(20);
        player.Save("shut-" + title);
        std::cout << title << " selected " << (player.Selected() ? player.Selected()->Name() : "none") << "\n";
    }
}
