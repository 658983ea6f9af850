/*
 * Answers the game's account requests: logins through accounts of other kinds, bindings, sign-ups,
 * role searches and channel logins. Passwords of platform accounts are checked by a separate
 * account centre, asked by HTTP forms. The "bindings" records tie it together: each maps a key of
 * kind and name to the game account that owns it, and logins, binding and role searches go through
 * them. The "appUsers" records lead from a social network's user id to such a key. The function at
 * the end registers the message handlers, a hook for the start of play and two terminal commands.
 */
#include "engine/base/crypto.h"
#include "kit/account/rules/account_settings.h"
#include "kit/account/servers/account_messages.h"
#include "tools/game_server/answers/login.h"
#include "tools/http_server/post_form.h"

using Engine::Json;
using Tools::GameState;
using Tools::Session;
using Peer = GameState::Peer;
using namespace BKPublic::DaDed;

namespace {

// An answer carries one of these or a code passed on from the account centre. Both share the value
// 0 for success, which is what the code here tests for.
enum Code {
    Done = 0,
    WrongPassword = 1,
    BadRequest = 20,
    NoSuchAccount = 23,
    BoundAlready = 62,
    BoundToOther = 115,
    NotBound = 131,
    NoAccountCentre = 65445,
};

constexpr int facebook = 4, facebookFirm = 14;  // As an account that can be bound, and as a channel.

// What an account of another kind is called here: "bkt:mimi@cat.example".
std::string Key(int bindType, const std::string& account) {
    // Each bind type except facebook gets the same prefix.
    return (bindType == facebook ? "fb:" : "bkt:") + account;
}

// Clients send the digest with the halves of each byte swapped.
std::string PlainDigest(std::string digest) {
    // The byte 0x3A becomes 0xA3. The mask after the right shift removes the copies of the sign
    // bit that a signed char brings along: without it, 0xF1 wouldn't turn into 0x1F.
    for (char& byte : digest) byte = static_cast<char>((byte & 0x0F) << 4 | (byte >> 4 & 0x0F));
    return Engine::ToHex(digest);
}

int AskAccountCentre(GameState& game, const std::string& path, const std::vector<Tools::FormField>& form) {
    // A reply without a usable code counts as a centre that can't be reached.
    return static_cast<int>(
        Tools::PostForm(game.accountCentre, path, form)["code"].ToInteger(NoAccountCentre));
}

// An empty text means that nobody owns the key; the callers rely on that.
std::string Owner(GameState& game, const std::string& key) {
    return game.records.Get("bindings", key).ToText();
}

// The records lead from key to owner, so the way back is a search through all of them. Keys are
// cut at the first colon, since the name may hold more: "fb:fb:77@facebook" gives "fb" and
// "fb:77@facebook".
std::vector<TextPair> BindingsOf(GameState& game, const std::string& account) {
    std::vector<TextPair> bindings;
    for (const auto& [key, owner] : game.records.All("bindings").Members())
        if (owner.ToText() == account)
            bindings.emplace_back(key.substr(0, key.find(':')), key.substr(key.find(':') + 1));
    return bindings;
}

// Sends the same bindings in two message forms. The first spells "fb" out as "facebook", the
// second keeps the short kind.
void TellBindings(GameState& game, Peer& peer, const Session& session) {
    GS2C::BoundAccountInfos infos{.accounts = BindingsOf(game, session.account)};
    GS2C::BoundAccounts old;
    for (const auto& [kind, account] : infos.accounts)
        old.accounts.emplace_back(kind == "fb" ? "facebook" : kind, account);
    game.Send(peer, old);
    game.Send(peer, infos);
}

// Adds the key to the session's account. It fails without an account, for a key that has an owner,
// and for a second key of the same kind: whoever has "bkt:mimi" gets BoundAlready for "bkt:momo".
int Bind(GameState& game, const Session& session, const std::string& key) {
    if (session.account.empty()) return BadRequest;
    std::string owner = Owner(game, key);
    // The two codes tell the player whether the key is already his or somebody else's.
    if (!owner.empty()) return owner == session.account ? BoundAlready : BoundToOther;
    for (const auto& [kind, account] : BindingsOf(game, session.account))
        if (key.starts_with(kind + ':')) return BoundAlready;
    game.records.Set("bindings", key, session.account);
    return Done;
}

// The mobile account that plays for an account of another kind.
std::string MobileAccount(GameState& game, const std::string& key) {
    // Finds the owner or creates one on first use. If lastAccount was 41, the new account is
    // "42@mobile" with id 42. Recording the binding makes the next login with this key find the
    // same account.
    std::string owner = Owner(game, key);
    if (owner.empty()) {
        const int number = ++game.lastAccount;
        owner = std::to_string(number) + "@mobile";
        game.AddAccount(owner, {.password = Answers::IssuedPassword(game, owner), .id = number});
        game.KeepAccount(owner);
        game.records.Set("bindings", key, owner);
    }
    return owner;
}

GS2C::MobileAccount Answer(GameState& game, Session& session, const C2GS::MobileAccount& request) {
    const std::string key = Key(request.bindType, request.account);
    GS2C::MobileAccount answer{.api = request.api, .quillonUser = request.account};
    // A function and not a value, so that the centre is asked only in the cases that call it, with
    // that case's path.
    auto ask = [&](const char* path) {
        return AskAccountCentre(game, path,
                                {{"account", request.account}, {"passmd5", PlainDigest(request.password)}});
    };
    // The centre isn't asked to log in or bind facebook accounts.
    const bool known = request.bindType == facebook;
    // All know the password of a number.
    const int byNumber = accountSettings->facebookByToken ? WrongPassword : Done;
    switch (request.api) {
        case ServerApi::LogIn:
            // For facebook the result depends on the setting alone: with facebookByToken on, this
            // way of logging in is refused with WrongPassword.
            answer.code = known ? byNumber : ask("/inner/login");
            // After a failure the mobile user and password stay unset in the answer.
            if (answer.code != Done) break;
            answer.mobileUser = MobileAccount(game, key);
            answer.mobilePassword = Answers::IssuedPassword(game, answer.mobileUser);
            break;
        case ServerApi::Bind:
            answer.code = known ? Done : ask("/inner/login");
            // The centre's success is only half of it; the code from Bind then replaces it.
            // RegAndBind does the same after registering.
            if (answer.code == Done) answer.code = Bind(game, session, key);
            break;
        case ServerApi::CheckBindInfo:
            // This is a plain look into the records, without the password.
            answer.code = Owner(game, key).empty() ? NotBound : Done;
            break;
        case ServerApi::Verify:
            answer.code = ask("/inner/login");
            break;
        case ServerApi::RegAndBind:
            answer.code = ask("/inner/register");
            if (answer.code == Done) answer.code = Bind(game, session, key);
            break;
        default:
            answer.code = BadRequest;
    }
    // Remembers which key the social network's user belongs to, so that FindRoles can find him by
    // that id. A mere question about a binding leaves the record alone.
    if (known && answer.code == Done && request.api != ServerApi::CheckBindInfo)
        game.records.Set("appUsers", request.appUser, key);
    return answer;
}

GS2C::RoleInfos FindRoles(GameState& game, const C2GS::QueryRoles& request) {
    GS2C::RoleInfos answer;
    // The address of the list tells below how to read its ids: those of app users are looked up in
    // "appUsers", open ids are made into keys with the request's bind type.
    for (const auto* ids : {&request.openIds, &request.appUsers}) {
        for (const std::string& id : *ids) {
            const std::string key = ids == &request.appUsers ? game.records.Get("appUsers", id).ToText()
                                                             : Key(request.bindType, id);
            const auto& account = game.Account(Owner(game, key));
            // Gives one entry for each role. The id goes back as it was asked, in both OpenId and
            // AppUid, whichever list it came from.
            for (const auto& [role, name] : account.roles)
                answer.roles.push_back({.OpenId = id,
                                        .NumberId = account.id,
                                        .AreaId = request.area,
                                        .ServerId = 1,
                                        .PlayerId = role,
                                        .Name = name,
                                        .State = 1,
                                        .AppUid = id});
        }
    }
    return answer;
}

// Who a channel says the player is. The social network is asked itself.
GS2C::ChannelAccount LogInFromChannel(GameState& game, const C2GS::ChannelAccount& request) {
    // Data that can't be parsed becomes null and doesn't end the handler. A request that yields no
    // id is refused below.
    const Json data = Json::Parse(request.data).value_or(nullptr);
    const bool isFacebook = request.firm == facebookFirm;
    const Json person =
        isFacebook ? Tools::PostForm(game.accountCentre, "/inner/person", {{"token", data["token"].ToText()}})
                   : data;
    const std::string id = person["id"].ToText();
    if (id.empty()) return {.code = BadRequest};
    // The id 77 gives "fb:fb:77@facebook", the same key that a MobileAccount request makes for the
    // account "fb:77@facebook", so both ways lead to one game account. From firm 7 it would be
    // "channel-7:77".
    const std::string key = isFacebook ? Key(facebook, "fb:" + id + "@facebook")
                                       : "channel-" + std::to_string(request.firm) + ':' + id;
    if (isFacebook) game.records.Set("appUsers", id, key);
    std::string user = MobileAccount(game, key);
    return {user, Answers::IssuedPassword(game, user), game.Account(user).id, Done};
}

}  // namespace

namespace Answers {

// Derives the password from one secret and the account's name, so the same account gets the same
// 16 hex digits each time and they can be told again at every login. The secret is made on first
// use and kept in the records; with another one, the results would no longer match the passwords
// given to existing accounts.
std::string IssuedPassword(GameState& game, const std::string& account) {
    std::string secret = game.records.Get("secrets", "passwords").ToText();
    if (secret.empty()) {
        secret = Engine::ToHex(Engine::RandomBytes(16));
        game.records.Set("secrets", "passwords", secret);
    }
    return Engine::Md5::HexOf(secret + account).substr(0, 16);
}

void account(GameState& game) {
    game.On<C2GS::MobileAccount>([&game](Peer& peer, Session& session, const C2GS::MobileAccount& request) {
        if (!session.greeted) return game.Complain(peer, "an account request before the answer to the hello");
        auto answer = Answer(game, session, request);
        game.Send(peer, answer);
        // Only these two requests can change the bindings, so only they are followed by the new
        // list, after the answer itself.
        bool bound = request.api == ServerApi::Bind || request.api == ServerApi::RegAndBind;
        if (bound && answer.code == Done) TellBindings(game, peer, session);
    });
    game.On<C2GS::RequestMailInfo>([&game](Peer& peer, Session&, const C2GS::RequestMailInfo& request) {
        auto answer = Tools::PostForm(game.accountCentre, "/inner/info", {{"account", request.mail}});
        game.Send(peer, GS2C::MailInfo{request.mail, answer["data"]["phone"].ToText("")});
    });
    game.On<C2GS::SignUpMail>([&game](Peer& peer, Session& session, const C2GS::SignUpMail& request) {
        // The centre is asked while the answer is being built, so its code is already there when
        // the binding is decided.
        GS2C::MailSignedUp answer{.code = AskAccountCentre(game, "/inner/register",
                                                           {{"account", request.mail},
                                                            {"passmd5", PlainDigest(request.password)},
                                                            {"phone", request.phone},
                                                            {"smscode", request.smsCode}}),
                                  .mail = request.mail};
        // The single code reports the first step that failed, be it the registration or the
        // binding.
        if (answer.code == Done) answer.code = Bind(game, session, Key(request.bindType, request.mail));
        game.Send(peer, answer);
        if (answer.code == Done) TellBindings(game, peer, session);
    });
    game.On<C2GS::QueryRoles>([&game](Peer& peer, Session&, const C2GS::QueryRoles& request) {
        game.Send(peer, FindRoles(game, request));
    });
    game.On<C2GS::ChannelAccount>([&game](Peer& peer, Session&, const C2GS::ChannelAccount& request) {
        game.Send(peer, LogInFromChannel(game, request));
    });
    // Players also get their bindings whenever play starts, without asking.
    game.startedPlay.push_back([&game](Peer& peer, Session& session) { TellBindings(game, peer, session); });

    using Tools::GameServer;
    game.commands.push_back(
        {"centre", "SECONDS [lose]",
         "the account centre answers so late, and loses each answer until it is asked again",
         [&game](GameServer&, std::istream& line) {
             std::string late, lose;
             // Both fields are posted each time. "centre 5 lose" sends "5" and "lose"; "centre 5"
             // sends an empty second field.
             line >> late >> lose;
             Tools::PostForm(game.accountCentre, "/inner/trouble", {{"late", late}, {"lose", lose}});
         }});
    game.commands.push_back({"recheck", "ACCOUNT", "asks for that platform account's password again",
                             [](GameServer& server, std::istream& line) {
                                 GS2C::RecheckPassword message;
                                 line >> message.account;
                                 server.Send(message);
                             }});
}

}  // namespace Answers
