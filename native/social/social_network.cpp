/*
 * Does the work of a social network's library with the engine's own prompts and web requests. A
 * login fetches the people from the site, lets the player choose one in a dialog, sends the choice
 * back and keeps the token that comes; Api then sends that token along. Sharing and inviting only
 * show a dialog, though a local file is also put among the phone's pictures. The library state and
 * the number of the last login are shared by all calls, and callers get their answers through a
 * Result that holds an answer, an error or a cancellation.
 */
#include "native/social/social_network.h"

#include "engine/base/last_question.h"
#include "engine/base/lasting.h"
#include "engine/base/main_thread.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/device/system_prompt.h"
#include "engine/net/web_request.h"
#include "engine/scene/scene_object.h"
#include "native/bridge/phone_thread.h"
#include "native/device/gallery.h"

// Each request below starts with the graph address from these settings.
const Engine::SettingsGroup<SocialNetworkSite> socialNetworkSite("socialNetwork");

using Engine::Json;
using Engine::WebRequest;
using Result = SocialNetwork::Result;
using Answered = SocialNetwork::Answered;

namespace {

constexpr auto networkName = "Facebook";

// There are no separate flags: an empty appId means not initialized, an empty TokenString means
// logged out.
struct LibraryState {
    std::string appId;
    SocialNetwork::AccessToken token;
    SocialNetwork::GameShown gameShown;
};
LibraryState library;
Engine::LastQuestion lastLogin;  // Whoever logs in again doesn't wait for the last time.

// Whoever asks has gone on when the answer comes.
void AnswerLater(const Answered& answered, const Result& result) {
    // Captures copies, since both references may be gone when the post runs.
    Engine::MainThread::Post([=] { answered(result); });
}

Result ResultOf(const WebRequest& request) {
    auto answer = Json::Parse(request.Bytes());
    // A network error is told first, as there may be no body to read. The JSON check has to come
    // before the HTTP one, which takes the site's own message out of the body and falls back on
    // the request's text.
    if (request.IsNetworkError()) return {.error = request.Error()};
    if (!answer) return {.error = "the answer is no JSON"};
    if (request.IsHttpError()) return {.error = (*answer)["error"]["message"].ToText(request.Error())};
    return {.answer = *answer};
}

class SocialRequests : public Engine::Component {
public:
    static void Send(WebRequest request, const Answered& answered) {
        static Engine::Ref<SocialRequests> all;
        if (!all) {
            auto& object = Engine::SceneObject::Create("SocialNetwork");
            // The waiting routines run on this object, so it has to stay when the scene changes.
            object.KeepAcrossScenes();
            all = object.Add<SocialRequests>();
        }
        all->StartRoutine(Wait(std::move(request), answered));
    }

private:
    // Takes both by value: they live on in the coroutine, while references would dangle once Send
    // has returned.
    static Engine::Routine Wait(WebRequest request, Answered answered) {
        request.SetTimeout(20);
        request.SetLimit(1 << 20);
        co_await request.Send();
        answered(ResultOf(request));
    }
};

// A dialog of the library. Its buttons but the last one, "Cancel", do something.
void ShowDialog(const std::string& title, const std::string& message,
                std::vector<Engine::PromptButton> buttons, const Answered& answered) {
    // The callback hears the opposite of covered: false while the dialog stands, true once a
    // button is pressed. The state is read at each call, so after a reset no old callback is
    // called.
    auto cover = [](bool covered) {
        if (library.gameShown) library.gameShown(!covered);
    };
    // Wraps each action so that the game counts as shown again before the action runs. The capture
    // copies the old action before the new one replaces it.
    for (auto& button : buttons)
        button.pressed = [=, pressed = button.pressed] {
            cover(false);
            pressed();
        };
    // Added after the loop, because it lifts the cover by itself.
    buttons.push_back({"Cancel", [=] {
                           cover(false);
                           AnswerLater(answered, {.cancelled = true});
                       }});
    cover(true);
    Engine::SystemPrompt::Show({title, message, std::move(buttons)});
}

// Success means that the player pressed Post; the result then has neither an answer nor an error.
// Anything to be done at that moment comes in as post.
void AskToPost(
    const std::string& title, const std::string& message, const Answered& answered,
    const Engine::Delegate<void()>& post = [] {}) {
    if (library.appId.empty()) return AnswerLater(answered, {.error = "the library isn't initialized"});
    ShowDialog(title.empty() ? networkName : title, message,
               {{"Post",
                 [=] {
                     post();
                     AnswerLater(answered, {});
                 }}},
               answered);
}

// What was posted can be looked at among the phone's pictures.
void PostFile(const std::string& title, const std::string& description, const std::string& address,
              const Answered& answered) {
    constexpr std::string_view local = "file://";
    // Any other address isn't fetched; it just becomes the last line of the message.
    if (!address.starts_with(local)) return AskToPost(title, description + '\n' + address, answered);
    const Engine::Path file = address.substr(local.size());
    if (!is_regular_file(file)) return AnswerLater(answered, {.error = "there is no " + file.string()});
    AskToPost(title, description, answered, [=] {
        // The file is read only once Post was pressed, and is named by its stem: "a" for "a.png".
        Java::PhoneThread::Run([=] {
            Java::AddToPictures(Engine::ReadFile(file).value_or(""), networkName, file.stem().string());
        });
    });
}

}  // namespace

void SocialNetwork::Init(Text appId, const GameShown& gameShown) {
    Engine::Lasting::Add([] { library = {}; });
    // The token isn't named here and so becomes empty: another Init also logs the player out.
    library = {.appId = appId, .gameShown = gameShown};
}
bool SocialNetwork::IsInitialized() { return !library.appId.empty(); }
std::string SocialNetwork::AppId() { return library.appId; }

bool SocialNetwork::IsLoggedIn() { return !library.token.TokenString.empty(); }
SocialNetwork::AccessToken SocialNetwork::CurrentAccessToken() { return library.token; }
void SocialNetwork::LogOut() {
    // Takes a number that nobody uses, which makes a login still under way outdated. Otherwise its
    // late answer would log the player in again.
    lastLogin.Ask();
    library.token = {};
}

// The site knows who uses this phone; the player chooses one of them.
void SocialNetwork::LogInWithReadPermissions(const std::vector<std::string>& permissions,
                                             const Answered& answered) {
    if (!IsInitialized()) return AnswerLater(answered, {.error = "the library isn't initialized"});
    const std::string scope = Engine::Join(permissions, ",");
    const auto number = lastLogin.Ask();
    auto enter = [=](const Result& result) {
        // After a newer login or a LogOut this number is old, and the answer is dropped without
        // calling answered.
        if (!lastLogin.Is(number)) return;
        if (!result.error.empty()) return answered(result);
        const SocialNetwork::AccessToken token{result.answer["user_id"].ToText(),
                                               result.answer["access_token"].ToText()};
        // Both are needed, since IsLoggedIn looks at the token's text alone and would accept one
        // without a user.
        if (token.UserId.empty() || token.TokenString.empty())
            return answered({.error = "the answer names nobody"});
        // Stored before the caller is told, so that IsLoggedIn is already true inside answered.
        library.token = token;
        answered(result);
    };
    auto choose = [=](const Result& people) {
        // Checked here as well, so that an outdated login doesn't open its dialog.
        if (!lastLogin.Is(number)) return;
        if (!people.error.empty()) return answered(people);
        std::vector<Engine::PromptButton> buttons;
        // One button for each person, with a copy of the id because the list is gone when it is
        // pressed. ShowDialog adds Cancel, so even an empty list can be left.
        for (const Json& person : people.answer["data"].Items())
            buttons.push_back({person["name"].ToText(), [=, id = person["id"].ToText()] {
                                   // The dialog may have stood for long, so enter checks the
                                   // login's number once more.
                                   SocialRequests::Send(
                                       WebRequest::PostForm(socialNetworkSite->graph + "/dialog/login",
                                                            {{.name = "client_id", .value = library.appId},
                                                             {.name = "user", .value = id},
                                                             {.name = "scope", .value = scope}}),
                                       enter);
                               }});
        ShowDialog(networkName, Engine::Application::ProductName() + " asks for: " + scope,
                   std::move(buttons), answered);
    };
    SocialRequests::Send(WebRequest::Get(socialNetworkSite->graph + "/dialog/people"), choose);
}

void SocialNetwork::Api(Text query, const Answered& answered) {
    // The query is joined on as it stands and has to bring its own slash, as in "/dialog/people".
    WebRequest request = WebRequest::Get(socialNetworkSite->graph + query);
    // No login is demanded here; without one the header carries an empty token.
    request.SetHeader("Authorization", "Bearer " + library.token.TokenString);
    SocialRequests::Send(std::move(request), answered);
}

void SocialNetwork::AppRequest(Text message, const Answered& answered) {
    AskToPost("Invite your friends", message, answered);
}
void SocialNetwork::ShareLink(Text link, Text title, Text description, const Answered& answered) {
    // Without a description the link stands alone, with no empty line before it.
    AskToPost(title, description.empty() ? link : description + '\n' + link, answered);
}
// The empty title makes AskToPost show the network's name instead.
void SocialNetwork::SharePhoto(Text photo, const Answered& answered) { PostFile("", "", photo, answered); }
void SocialNetwork::ShareVideo(Text title, Text description, Text video, const Answered& answered) {
    PostFile(title, description, video, answered);
}
