#include "native/device/permissions.h"

#include "engine/base/json.h"
#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "engine/device/system_prompt.h"
#include "engine/scene/world.h"
#include "native/bridge/java.h"
#include "native/bridge/phone_thread.h"
#include "native/device/phone_profile.h"

namespace Java {
namespace {

using Engine::Json;
using Engine::SystemPrompt;

// Before this level a permission came with the installation.
constexpr int askedSince = 23;

constexpr const char* answerNames[] = {"allow", "refuse", "never"};
constexpr const char* callbackNames[] = {"PermissionGranted", "PermissionDenied",
                                         "PermissionDeniedAndDotAsk"};

Engine::Path AnswersFile() {
    return Engine::Application::PersistentFolder().parent_path() / "permissions.json";
}

Json Answers() {
    auto text = Engine::ReadFile(AnswersFile());
    return text ? Json::Parse(*text).value_or(Json()) : Json();
}

void Remember(const std::string& permission, const std::string& answer) {
    Json answers = Answers();
    answers.Set(permission, answer);
    Engine::ReplaceFile(AnswersFile(), answers.Write());
}

PermissionAnswer AnswerNamed(const std::string& name) {
    for (int i = 0; i < 3; ++i)
        if (name == answerNames[i]) return static_cast<PermissionAnswer>(i);
    throw Engine::Error("the player can't answer \"" + name + "\" to a request");
}

// From a screen of the phone.
void ReturnToTheGame() {
    if (Engine::World::Exists()) Engine::World::Current().Focus(true);
}

void Answer(const Object& callback, const std::string& permission, PermissionAnswer answer) {
    PhoneThread::Run([=] { callback.Call(callbackNames[static_cast<int>(answer)], permission); });
}

}  // namespace

bool Permissions::Granted(const std::string& permission) {
    return Engine::DeviceFacts::Read().systemLevel < askedSince || Answers()[permission].ToText() == "allow";
}

bool Permissions::MayAskAgain(const std::string& permission) {
    return Answers()[permission].ToText() == "refuse";
}

PermissionAnswer Permissions::Ask(const std::string& permission) {
    if (Granted(permission)) return PermissionAnswer::Granted;
    if (Answers()[permission].ToText() == "never") return PermissionAnswer::RefusedForGood;
    auto habits = phone->permissions;
    auto told = habits.find(permission);
    auto answer = AnswerNamed(told == habits.end() ? "allow" : told->second);
    Remember(permission, answerNames[static_cast<int>(answer)]);
    return answer;
}

void Permissions::OpenSettings() {
    SystemPrompt screen{.title = Engine::Application::ProductName(), .message = "Allow this app:"};
    Json answers = Answers();
    for (const auto& [permission, answer] : answers.Members())
        if (answer.ToText() != "allow")
            screen.buttons.push_back({permission, [=] {
                                          Remember(permission, "allow");
                                          ReturnToTheGame();
                                      }});
    screen.buttons.push_back({"Close", &ReturnToTheGame});
    SystemPrompt::Show(std::move(screen));
}

void RegisterPermissions() {
    const std::string name = "com.brasko.permission.PermissionManager";
    Register(name,
             {
                 {"new", [=] { return Object(name, {}); }},
                 {"CheckPermission", Permissions::Granted},
                 {"HaveRefusedRequest", Permissions::MayAskAgain},
                 {"RequestPermission",
                  [](const TextList& permissions, const Object& callback) {
                      for (const auto& permission : permissions)
                          Answer(callback, permission, Permissions::Ask(permission));
                  }},
                 {"AskforPermission",
                  [](const std::string& title, const std::string& message, const std::string& cancel,
                     const std::string& set) {
                      SystemPrompt::Show(
                          {title, message, {{cancel, nullptr}, {set, [] { Permissions::OpenSettings(); }}}});
                  }},
                 {"ShowNotice",
                  [](const std::string& text) { SystemPrompt::Show({"", text, {{"OK", nullptr}}}); }},
             });
}

}  // namespace Java
