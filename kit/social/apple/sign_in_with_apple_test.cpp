#include "kit/social/apple/sign_in_with_apple.h"

#include <gmock/gmock.h>

#include "engine/device/system_prompt.h"
#include "engine/scene/world.h"
#include "tests/support/test_app.h"

using namespace BKPublic::SignInWithApple;
using Engine::SystemPrompt;

TEST(SignInWithApple, TellsWhoThePhoneBelongsToOnceThatIsAllowed) {
    TestApp app;
    Engine::World world;
    SystemPrompt::changed = [] {};
    auto apple = SignInWithApple::Instance();
    std::vector<std::string> users;
    std::vector<CredentialState> states;
    auto logIn = [&](const char* answer) {
        apple->LoginAs(
            [&](const std::string& user, const std::string&, const std::string&) { users.push_back(user); });
        SystemPrompt::Press(answer);
        world.Step(0.01f);
        apple->GetCredentialState(users.back(), [&](CredentialState state) { states.push_back(state); });
        apple->Update();
    };
    logIn("Cancel");
    logIn("Continue");
    EXPECT_THAT(users, testing::ElementsAre("", testing::StartsWith("apple-")));
    EXPECT_THAT(states, testing::ElementsAre(CredentialState::NotFound, CredentialState::Authorized));
    SystemPrompt::changed = nullptr;
}
