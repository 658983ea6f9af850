/*
 * Plays one sequence of fades and loads the login scene at its end. A launch counter in the
 * preferences decides whether the extra picture comes in between.
 */
#include "game/startup/splash.h"

#include "engine/assets/resources.h"
#include "engine/device/preferences.h"
#include "engine/scene/tween.h"
#include "engine/scene/world.h"

using Engine::Preferences;

static constexpr const char* openCount = "#SplashOpenCount";

void Splash::OnCreated() {
    // A worker unpacks its pictures while these here fade.
    Engine::Resources::LoadAsync<Engine::Template>("Scenes/Login");
}

void Splash::OnStart() {
    auto group = Owner().Get<Engine::FadeGroup>();
    // Makes a new tween at each call, as the sequence may need two.
    auto fadeOut = [&] {
        return Engine::Tween::To<float>([group] { return group->alpha; },
                                        [group](float alpha) { group->alpha = alpha; }, 0, fadeDuration);
    };
    int launches = Preferences::GetInt(openCount);

    auto show = std::make_shared<Engine::Sequence>();
    // The delay and one fade take 0.1 + 0.5 = 0.6 seconds by default; the first launch adds 1.5 to
    // read and 0.5 to fade, 2.6 in all.
    show->delay = 0.1f;
    show->Append(fadeOut());
    if (launches == 0) {
        // The group has faded to 0 here, so the pictures are swapped unseen before alpha goes back
        // to 1.
        show->AppendCallback([group, voice = voiceBG] {
            for (const auto& picture :
                 group->Owner().Children())  // Or the cat shines through while it fades.
                picture->SetActive(picture.Get() == &voice->Owner());
            group->alpha = 1;
        });
        show->AppendInterval(audioDuration);
        show->Append(fadeOut());
    }
    show->AppendCallback([] { Engine::World::Current().LoadScene("Login"); });
    show->Play(this);

    // Counted as the show begins, so leaving the app half way through still uses up the first
    // launch.
    Preferences::SetInt(openCount, launches + 1);
}
