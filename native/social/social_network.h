#pragma once

#include <string>
#include <vector>

#include "engine/base/delegate.h"
#include "engine/base/json.h"
#include "engine/base/settings.h"

struct SocialNetworkSite {
    std::string graph;  // The address that answers requests about people.
    void Fields(auto& io) { io("graph", graph); }
};
extern const Engine::SettingsGroup<SocialNetworkSite> socialNetworkSite;

// The social network's own library on the phone. It asks the player by the phone's messages, and its site by
// web requests. Answers come on the main thread, in a later frame.
class SocialNetwork {
public:
    using Text = const std::string&;
    struct Result {
        bool cancelled = false;
        std::string error;  // Empty when it went well.
        Engine::Json answer;
    };
    using Answered = Engine::Delegate<void(const Result&)>;
    // False while the library's own dialogs cover the game.
    using GameShown = Engine::Delegate<void(bool shown), struct GameShownName>;

    static void Init(Text appId, const GameShown& gameShown);
    static bool IsInitialized();
    static std::string AppId();

    struct AccessToken {
        std::string UserId, TokenString;
    };
    static bool IsLoggedIn();
    static AccessToken CurrentAccessToken();
    static void LogInWithReadPermissions(const std::vector<std::string>& permissions,
                                         const Answered& answered);
    static void LogOut();

    // "/me?fields=id,name,picture"
    static void Api(Text query, const Answered& answered);

    static void AppRequest(Text message, const Answered& answered);
    enum class ShareDialogMode { Automatic, Native, Web, Feed };
    static void SetShareDialogMode(ShareDialogMode /*mode*/) {}  // This phone has one dialog for all.
    static void ShareLink(Text link, Text title, Text description, const Answered& answered);
    // Both take the address of a file, too: "file:///storage/cat.mp4".
    static void SharePhoto(Text photo, const Answered& answered);
    static void ShareVideo(Text title, Text description, Text video, const Answered& answered);
};
