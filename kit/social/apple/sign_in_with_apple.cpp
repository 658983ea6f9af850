#include "kit/social/apple/sign_in_with_apple.h"

#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "engine/device/preferences.h"
#include "engine/device/system_prompt.h"
#include "engine/scene/scene_object.h"
#include "kit/account/ql_impl_gs.h"

namespace BKPublic::SignInWithApple {
namespace {

constexpr auto signedIn = "SignInWithApple";

std::string PhonesUser() { return "apple-" + Engine::DeviceId().substr(0, 16); }

}  // namespace

Engine::Ref<SignInWithApple> SignInWithApple::Instance() {
    static Engine::Ref<SignInWithApple> instance;
    if (!instance) {
        auto& object = Engine::SceneObject::Create("SignInWithApple");
        object.KeepAcrossScenes();
        instance = object.Add<SignInWithApple>();
    }
    return instance;
}

void SignInWithApple::GetCredentialState(const std::string& userId, const StateTold& callback) {
    bool known = Engine::Preferences::Has(signedIn) && userId == PhonesUser();
    answers.push_back([=] { callback(known ? CredentialState::Authorized : CredentialState::NotFound); });
}

void SignInWithApple::Login(bool change) {
    LoginAs([=](const std::string& userId, const std::string& idToken, const std::string& userName) {
        if (!userId.empty()) DaDed::Vessel::QLImplGS::LogInWithAppleData(userId, idToken, userName, change);
    });
}

void SignInWithApple::LoginAs(const SignedIn& callback) {
    auto answer = [=, self = Engine::Ref(*this)](const std::string& userId, const std::string& idToken,
                                                 const std::string& userName) {
        self->answers.push_back([=] { callback(userId, idToken, userName); });
    };
    auto agree = [=] {
        Engine::Preferences::SetInt(signedIn, 1);
        answer(PhonesUser(), "token-of-" + PhonesUser(), "Apple Cat");
    };
    Engine::SystemPrompt::Show({"Apple ID",
                                Engine::Application::ProductName(),
                                {{"Cancel", [=] { answer("", "", ""); }}, {"Continue", agree}}});
}

void SignInWithApple::Update() {
    for (const auto& answer : std::exchange(answers, {})) answer();
}

}  // namespace BKPublic::SignInWithApple
