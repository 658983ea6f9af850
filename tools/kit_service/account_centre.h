#pragma once

#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <string>

#include "engine/base/clock.h"
#include "tools/game_server/records.h"
#include "tools/kit_service/answers.h"

namespace Tools {

// Plays the account centre: keeps the platform's accounts, sends codes to phones and letters to mailboxes,
// and tells game servers whose password is right. It believes no request without a right signature and limits
// all tries.
//
// An account whose name holds "error-10304" gets that answer to everything, and so does the phone
// 19900010304.
class AccountCentre {
public:
    // With a file it knows its accounts after a restart. Codes and letters are printed unless someone takes
    // them.
    explicit AccountCentre(const Engine::Path& records = {}, Deliver deliver = {});

    void Serve(HttpServer& server);

private:
    struct Code {
        std::string text, phone;  // No phone for one in a picture.
        int triesLeft = 5;
    };
    // How often something happened lately.
    struct Count {
        Engine::Clock::Time since;
        int times = 0;
    };
    using Json = Engine::Json;
    using Operation = Json (AccountCentre::*)(const HttpCall&);

    void Answer(HttpServer& server, const std::string& path, Operation operation,
                const std::string& signKey = "");
    int& Times(const std::string& what);  // So often in the present minute.

    Json SendCode(const HttpCall& call);
    Json CheckCode(const HttpCall& call);
    Json NewPicture(const HttpCall& call);
    Json Register(const HttpCall& call);
    Json TellState(const HttpCall& call);
    Json TellResettingWays(const HttpCall& call);
    Json ChangePassword(const HttpCall& call);
    Json BindPhone(const HttpCall& call);
    Json SendActivation(const HttpCall& call);
    Json SendPassword(const HttpCall& call);
    Json Cancel(const HttpCall& call);
    Json Activate(const HttpCall& call);

    // For game servers.
    Json LogIn(const HttpCall& call);
    Json TellInfo(const HttpCall& call);
    Json RegisterBound(const HttpCall& call);
    Json RedeemToken(const HttpCall& call);
    Json PassOn(const HttpCall& call);
    Json MakeTrouble(const HttpCall& call);

    const Json& Account(const std::string& name) const;
    void Change(const std::string& name, const char* fact, Json value);
    void SendActivationTo(const std::string& name);
    void Add(const std::string& name, const std::string& password, const std::string& phone);
    void UseCode(const std::string& key, const std::string& text, const std::string& phone);
    void UseCodeSentTo(const std::string& phone, const std::string& text);
    void UsePicture(const HttpCall& call);
    Json MakePicture();

    std::mutex lock_;
    Records records_;
    Deliver deliver_;
    std::string address_;                        // For links in letters.
    std::map<std::string, Code> codes_;          // By key.
    std::map<std::string, std::string> proofs_;  // The phones that were proved, by token.
    std::map<std::string, std::string> tokens_;  // By the code that was checked, with its key.
    std::map<std::string, Count> counts_;

    // What a bad network does to its answers.
    std::chrono::seconds late_{0};
    bool loses_ = false;           // Each one, until the same is asked again.
    std::set<std::string> asked_;  // Since then.
};

}  // namespace Tools
