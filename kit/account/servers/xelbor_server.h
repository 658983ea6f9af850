#pragma once

#include <map>
#include <memory>
#include <optional>
#include <tuple>

#include "engine/base/delegate.h"
#include "kit/account/servers/account_messages.h"
#include "kit/net/net_common_interaction.h"

namespace BKPublic::DaDed {

namespace Vessel::GameServer {

// Brings account requests to the game server, on the connection that is current then, and takes in what the
// server tells of accounts. The newest one made is the one that hears.
class XelborServer : public Engine::Object {
public:
    template <class Answer>
    using Answered = Engine::Delegate<void(const Answer* answer)>;  // Without one when the server gave none.
    using ClauseVersionAnswered = XB::CommonInteraction::NetCommonInteraction::RequestClauseVersionHandler;

    XelborServer();

    // An answer belongs to the last question of its kind; who asked before hears nothing more.
    template <class Request>
    void Ask(const Request& request, Answered<typename Request::Answer> answered);
    void RequestClauseVersion(const ClauseVersionAnswered& callback);

    void GiveUp();  // Whoever waits hears now that nothing comes.

private:
    template <class Answer>
    struct Question {
        int request = 0;  // Of AccountRequests.
        Answered<Answer> answered;
        std::string account, accountBefore;  // Whom it is about, and whom the one before that got no answer.
        // Nothing in an answer tells whether it is for an earlier question like this one. Theirs come first.
        int answersBefore = 0;
        bool oneCame = false;
        std::shared_ptr<std::optional<Answer>> doubtful;  // Counts if no other comes.
    };
    template <class Answer>
    using Questions = std::map<int, Question<Answer>>;

    void Receive(std::shared_ptr<XB::NetInterface> net);
    template <class Answer>
    void Take(const Answer& answer);
    void WatchConnection();

    std::tuple<Questions<GS2C::MobileAccount>, Questions<GS2C::MailInfo>, Questions<GS2C::MailSignedUp>,
               Questions<GS2C::RoleInfos>, Questions<GS2C::ChannelAccount>>
        waiting_;
    int clauseRequest_ = 0;
    Engine::Ref<Engine::Object> watched_;  // The connection.
};

// Where the game tells by which way its account requests go.
class GameServerFactory {
public:
    virtual ~GameServerFactory() = default;
    virtual std::shared_ptr<XelborServer> CreateGameServer() const = 0;

    static inline std::shared_ptr<XelborServer> GameServer;
};

}  // namespace Vessel::GameServer

class XelborServerFactory : public Vessel::GameServer::GameServerFactory {
public:
    std::shared_ptr<Vessel::GameServer::XelborServer> CreateGameServer() const override {
        return std::make_shared<Vessel::GameServer::XelborServer>();
    }
};

}  // namespace BKPublic::DaDed
