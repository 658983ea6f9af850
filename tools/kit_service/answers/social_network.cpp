#include "native/social/social_network.h"

#include <map>

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "tools/kit_service/answers.h"
#include "tools/kit_service/code_picture.h"

using Engine::Json;
using Tools::HttpAnswer;
using Tools::HttpCall;

namespace {

// All of them use this phone, and are friends.
const std::map<std::string, std::string> people{{"1001", "米米"}, {"1002", "Luna"}, {"1003", "Tora <3"}};

Json Describe(const std::string& id) {
    return Json::Object{
        {"id", id},
        {"name", people.at(id)},
        {"picture",
         Json::Object{{"data", Json::Object{{"url", socialNetworkSite->graph + "/pictures/" + id}}}}}};
}

HttpAnswer RefuseCall(int status, const char* why) {
    HttpAnswer answer = Tools::Tell({{"error", Json::Object{{"message", why}}}});
    answer.status = status;
    return answer;
}

class SocialGraph {
public:
    explicit SocialGraph(std::shared_ptr<Tools::AccessTokens> tokens) : tokens_(std::move(tokens)) {}

    HttpAnswer LogIn(const HttpCall& call) {
        const std::string user = call.Field("user");
        if (!people.contains(user) || call.Field("client_id").empty())
            return RefuseCall(400, "nobody can log in like that");
        const std::string token = Engine::ToHex(Engine::RandomBytes(16));
        tokens_->Add(token, user);
        return Tools::Tell({{"user_id", user}, {"access_token", token}});
    }
    HttpAnswer TellAboutMe(const HttpCall& call) {
        const std::string user = UserOf(call);
        if (user.empty()) return RefuseCall(401, "the access token is wrong");
        return {.body = Describe(user).Write(), .type = "application/json"};
    }
    HttpAnswer TellFriends(const HttpCall& call) {
        const std::string user = UserOf(call);
        if (user.empty()) return RefuseCall(401, "the access token is wrong");
        Json::Array friends;
        for (const auto& [id, name] : people)
            if (id != user) friends.push_back(Describe(id));
        return Tools::Tell({{"data", std::move(friends)}});
    }

private:
    std::string UserOf(const HttpCall& call) {
        constexpr std::string_view kind = "Bearer ";
        const std::string told = call.Header("authorization");
        return told.starts_with(kind) ? tokens_->UserOf(told.substr(kind.size())) : "";
    }

    std::shared_ptr<Tools::AccessTokens> tokens_;
};

}  // namespace

namespace Answers {

void social_network(Tools::WebServices& services) {
    auto graph = std::make_shared<SocialGraph>(services.accessTokens);
    services.Add({socialNetworkSite->graph}, [graph](Tools::HttpServer& server) {
        server.Answer("/dialog/people", [](const HttpCall&) {
            Json::Array all;
            for (const auto& [id, name] : people) all.push_back(Json::Object{{"id", id}, {"name", name}});
            return Tools::Tell({{"data", std::move(all)}});
        });
        server.Answer("/dialog/login", [=](const HttpCall& call) { return graph->LogIn(call); });
        server.Answer("/me", [=](const HttpCall& call) { return graph->TellAboutMe(call); });
        server.Answer("/me/friends", [=](const HttpCall& call) { return graph->TellFriends(call); });
        server.Answer("/pictures/", [](const HttpCall& call) -> HttpAnswer {
            return {.body = Tools::CodePicture(call.path.substr(call.path.rfind('/') + 1)),
                    .type = "image/png"};
        });
    });
}

}  // namespace Answers
