/*
 * Compares drawing a login screen under full-screen effects with drawing the same screen without
 * them. One LoginScreen serves both sides: its constructor builds the scene and the effects once,
 * and each round then switches the effects and draws five frames. Switching has to come before
 * drawing, and since both sides do it, its cost weighs on both.
 */
#include <GLES3/gl3.h>

#include "benchmarks/ratio.h"
#include "engine/assets/scenes.h"
#include "frame/base/game_constant.h"
#include "presentation/effects/dark_night.h"
#include "presentation/effects/grey_screen.h"
#include "presentation/effects/guide/circle_area_guide_mask.h"
#include "tests/support/effects_stage.h"

using namespace Engine;

namespace {

constexpr auto dialog = R"({
    "include": "Parts/Panel",
    "children": [{"include": "Parts/TextField", "name": "Account", "LayoutRect": {"position": [0, 80]}},
                 {"include": "Parts/TextField", "name": "Password", "LayoutRect": {"position": [0, -20]}},
                 {"include": "Parts/Button", "name": "Ok", "LayoutRect": {"position": [0, -120]}}]})";

// Where the player logs in, with a mask of the tutorial over it and a dark night around it.
class LoginScreen {
public:
    LoginScreen() {
        DAvevorizi::GameConstant::RegisterAsset();
        SetUp::kit_ui();
        SetUp::presentation_effects();
        SetUp::presentation_language();
        SetUp::game_startup();
        // The scenes must be served before LoadScene asks for one by name.
        ServeScenes(screen_.world);
        screen_.world.LoadScene("Login");
        screen_.Step();
        EffectsStage::Make(dialog).SetParent(SceneObject::Find("Root/Canvas").Get(), KeepPlace::No);

        mask_ = SceneObject::Create("mask", SceneObject::Find("UI/UICanvas/UIRoot").Get());
        mask_->Add<LayoutRect>().FillParent();
        mask_->Add<Image>().SetMaterial(Material::Of(Shader::Find("R41/UI/CircleMask")));
        auto& mask = mask_->Add<Guide::CircleAreaGuideMask>();
        mask.SetMaskColor({0, 0, 0, 0.6f});
        mask.Play(0, -120, 800, 100, 0);
        camera_ = SceneObject::Find("Root/Camera");
        camera_->Add<DarkNight>();
    }

    void Choose(bool effects) {
        auto& grey = camera_->Need<GreyScreen>("");
        grey.SetEnabled(effects);
        // The flag turns into a number here: 1 for full grey, 0 for none.
        grey.SetGreyAmount(effects);
        camera_->Need<DarkNight>("").SetEnabled(effects);
        mask_->SetActive(effects);
        // One step of the world after the switches, so that the drawing which follows starts from
        // a settled scene.
        screen_.Step();
    }
    // Some frames, each until its picture is there.
    void Show() {
        for (int i = 0; i < 5; ++i) {
            DrawList list;
            Camera::DrawAll(list);
            Layout::Draw(list);
            painter_.Forget();
            painter_.Paint(list, Screen::Width(), Screen::Height());
            // GL only queues its commands, so without this wait the clock would stop before the
            // picture is finished.
            glFinish();
        }
    }

private:
    GameContent content_;
    TestScreen screen_;
    Ref<SceneObject> mask_, camera_;
    // Members die in reverse order, so the painter goes before the screen and the content it was
    // used with.
    Painter painter_;
};

}  // namespace

int main() {
    LoginScreen login;
    auto with = [&](bool effects) {
        // Takes the flag by value, because the parameter is gone by the time Ratio calls the inner
        // function.
        return [&login, effects] {
            login.Choose(effects);
            login.Show();
        };
    };
    Bench::Ratio("the login screen in grey, with a spot and a mask", "the login screen", 4, with(true),
                 with(false), 30);
}
