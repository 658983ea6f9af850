/*
 * Guards accounts with phone certificates. A login gate lets a phone in if its account doesn't ask
 * for certificates or if the login is signed with the secret of one. A refused player proves who
 * he is by a delivered code or a token and gets a new certificate, with whose secret his next
 * login can be signed. Certificates live in the records of the account; pending codes, last
 * devices and permissions to manage phones live in CertificateRules. Most answers go through
 * Reply, so the "answers" command affects them.
 */
#include "kit/identity/certificates/certificate_messages.h"

#include "engine/base/clock.h"
#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "kit/foundation/ciphers/des.h"
#include "tools/game_server/answers/authorities.h"
#include "tools/http_server/post_form.h"

using Engine::Json;
using Tools::GameServer;
using Tools::GameState;
using Tools::LoginRequest;
using Tools::Session;
using Peer = GameState::Peer;
using std::chrono::steady_clock;
using namespace BKPublic::Cert;

namespace {

enum CertificateCode : std::int16_t {
    Granted = 0,
    NoCertificate = 208,
    TokenRefused = 10367,
    WrongCode = 10131,
    CodeGone = 10132,
    NotProved = 10750,
    NotDelivered = 19903,
};

// One code that was sent, good for a single account and purpose, for one minute and up to three
// tries.
struct SentCode {
    std::string account;
    int scene = 0, number = 0, triesLeft = 3;
    // Counted from the creation of the object, so the time that delivery takes is part of the
    // minute.
    steady_clock::time_point end = steady_clock::now() + std::chrono::minutes(1);
};

struct CertificateRules {
    std::map<std::string, SentCode> codes;       // By key.
    // Filled by the login gate and read by VisitorOf when a player comes back without a login.
    std::map<std::string, std::string> devices;  // On which each account plays.
    // Until when a player on that account and device may change his phones although his connection was lost.
    std::map<std::pair<std::string, std::string>, steady_clock::time_point> managers;
    // A star says that there is such a phone without giving its number; an empty text says that
    // there is none.
    WaysToProve ways{.sBindTel = "*"};  // Clients needn't know the numbers.
};

// Whoever knows the password of an account, also while it isn't open to him yet.
struct Visitor {
    std::string account, deviceId;
    bool mayManage = false;  // He proved who he is.
};

// Gives who is behind a session. The login gate sets this even for a player it refuses; otherwise
// it is filled here from the session's account and the device last let in for it. That starts
// without permission to manage, which is why the managers are also kept in the rules.
Visitor& VisitorOf(GameState& game, Session& session) {
    auto& visitor = session.Of<Visitor>();
    if (visitor.account.empty())  // Back after a loss, without a login.
        visitor = {session.account, game.Of<CertificateRules>().devices[session.account]};
    return visitor;
}

std::string Random(std::size_t length) {
    // There is no l, 0 or 1 among the letters.
    constexpr std::string_view letters = "abcdefghijkmnopqrstuvwxyz23456789";
    return Engine::RandomText(length, letters);
}

// The platform account that leads to it.
std::string PlatformAccountOf(const GameState& game, const std::string& account) {
    // Bind refuses a second key of the same kind, so the first match is enough. The result is
    // empty for an account without one.
    constexpr std::string_view kind = "bkt:";
    for (const auto& [key, owner] : game.records.All("bindings").Members())
        if (owner.ToText() == account && key.starts_with(kind)) return key.substr(kind.size());
    return "";
}

// Asks the centre anew at each call. An empty text means that no phone is known.
std::string PhoneNumberOf(const GameState& game, const std::string& account) {
    return Tools::PostForm(game.accountCentre, "/inner/info",
                           {{"account", PlatformAccountOf(game, account)}})["data"]["phone"]
        .ToText("");
}

// The whole record of an account: the list "devices", "enabled" when logins need a certificate,
// and "wantsCodes" when tokens no longer do.
Json CertificatesOf(const GameState& game, const std::string& account) {
    return game.records.Get("certificates", account);
}

// Changes the list by a function that gives what becomes of each certificate; null takes it away.
int ChangeCertificates(GameState& game, const std::string& account,
                       const std::function<Json(const Json&)>& change) {
    // The new list is built beside the old one and replaces it at the end, while the record's
    // other fields stay as they were.
    Json all = CertificatesOf(game, account);
    Json::Array kept;
    int changed = 0;
    for (const Json& certificate : all["devices"].Items()) {
        Json now = change(certificate);
        // Counts removed certificates and altered ones, but not those that the function gave back
        // unchanged.
        if (now != certificate) ++changed;
        if (!now.IsNull()) kept.push_back(std::move(now));
    }
    game.records.Set("certificates", account, all.Set("devices", std::move(kept)));
    return changed;
}

// A phone whose certificate was taken away wants a code, whatever tokens it still has.
int TakeAway(GameState& game, const std::string& account, const std::function<bool(const Json&)>& which) {
    int taken = ChangeCertificates(
        game, account, [&](const Json& certificate) { return which(certificate) ? Json() : certificate; });
    // Read again, because the call above has just written the record; an older copy would bring
    // the removed certificates back.
    Json all = CertificatesOf(game, account);
    // The mark belongs to the account and makes UseToken refuse. It is set only if something was
    // really taken away.
    if (taken) game.records.Set("certificates", account, all.Set("wantsCodes", true));
    return taken;
}

void Issue(GameState& game, const Visitor& visitor, const C2GS::InstallCer& phone,
           const std::string& secret) {
    // A device gets its new certificate in place of the old one. Without a device id nothing can
    // be matched, so the others all stay.
    ChangeCertificates(game, visitor.account, [&](const Json& other) {
        bool isSame = !visitor.deviceId.empty() && other["deviceId"].ToText() == visitor.deviceId;
        return isSame ? Json() : other;
    });
    const auto now = Engine::Clock::UnixSeconds();
    // This must come after the removal above, which changes the stored list.
    Json all = CertificatesOf(game, visitor.account), devices = all["devices"];
    // The id is what players name later to delete or rename this certificate.
    devices.Add(Json::Object{{"id", ++game.lastNumber},
                             {"deviceId", visitor.deviceId},
                             {"imei", phone.sImei},
                             {"androidId", phone.sAndroidID},
                             {"mac", phone.sMac},
                             {"desc", phone.sDesc},
                             {"marketName", phone.sOS},
                             {"createTime", Engine::Clock::Text(now, "%Y-%m-%d %H:%M")},
                             {"createTimeTS", now * 1000},
                             {"secret", secret}});
    all.Set("devices", std::move(devices));
    if (phone.sToken.empty())
        all.Set("enabled", true);  // A token comes by itself, a code by the player's wish.
    game.records.Set("certificates", visitor.account, std::move(all));
}

// The phone sends a text of its choice and that text encrypted with its secret. The server repeats
// the encryption with each stored certificate and looks for the same result.
bool HasCertificate(const GameState& game, const LoginRequest& login) {
    const std::string sign = login.facts["sign"].ToText(), code = login.facts["valcode"].ToText();
    // Eight characters are one DES block.
    if (sign.empty() || code.size() != 8) return false;
    for (const Json& certificate : CertificatesOf(game, login.account)["devices"].Items()) {
        const std::string device = certificate["deviceId"].ToText();
        // Devices differ only if both ids are known: "A" against "B" is skipped, but "A" against
        // an empty id still has its signature compared.
        bool isOther = !device.empty() && !login.deviceId.empty() && device != login.deviceId;
        // A DES key has 8 bytes, so just the first 8 of the secret's 24 characters count.
        const std::string key = certificate["secret"].ToText().substr(0, 8);
        if (!isOther && BKPublic::Cryptography::Des::Encrypt(code, key) == sign) return true;
    }
    return false;
}

// Gives the code's key, or an empty text.
std::string SendCode(GameState& game, const Visitor& visitor, int scene, const std::string& to,
                     const char* how) {
    SentCode code{.account = visitor.account, .scene = scene};
    // Leading zeros are lost in the number and put back by the format in the message: "004217" is
    // kept as 4217 and sent as 004217.
    code.number = std::stoi(Engine::RandomText(6, "0123456789"));
    const Json answer =
        Tools::PostForm(game.accountCentre, "/inner/deliver",
                        {{"to", to}, {"text", Engine::Format("{0:D6} is your code{1}", code.number, how)}});
    // An answer without a code counts as a failure too. Nothing is stored then, so no key exists
    // for a message that didn't arrive.
    if (answer["code"].ToInteger(-1) != 0) return "";
    const std::string key = Random(16);
    game.Of<CertificateRules>().codes[key] = std::move(code);
    return key;
}

CertificateCode UseCode(GameState& game, const Visitor& visitor, int scene, const std::string& key,
                        int number) {
    auto& codes = game.Of<CertificateRules>().codes;
    // Old codes are cleared first, so one that has run out looks just like one that never was.
    std::erase_if(codes, [](const auto& code) { return code.second.end < steady_clock::now(); });
    auto code = codes.find(key);
    // A key used for another account or another purpose costs no try.
    if (code == codes.end() || code->second.account != visitor.account || code->second.scene != scene)
        return CodeGone;
    const bool isRight = code->second.number == number;
    // A right code is used up at once. A wrong one takes a try: from 3 to 2, to 1, and at 0 the
    // code goes. The third mistake still gets WrongCode, a fourth attempt CodeGone.
    if (isRight || --code->second.triesLeft == 0) codes.erase(code);
    return isRight ? Granted : WrongCode;
}

CertificateCode UseToken(GameState& game, const Visitor& visitor, const std::string& token) {
    // This comes before the centre is asked, so a refused token isn't redeemed there.
    if (CertificatesOf(game, visitor.account)["wantsCodes"].ToBool()) return TokenRefused;
    const Json answer =
        Tools::PostForm(game.accountCentre, "/inner/redeem",
                        {{"account", PlatformAccountOf(game, visitor.account)}, {"token", token}});
    return answer["code"].ToInteger(-1) == 0 ? Granted : TokenRefused;
}

void SendList(GameState& game, Peer& peer, const Session& session) {
    const Json all = CertificatesOf(game, session.account);
    Json::Array devices;
    for (Json certificate : all["devices"].Items()) {
        // The loop works on copies, so the secret is left out of the message but stays in the
        // records.
        certificate.Remove("secret");
        devices.push_back(std::move(certificate));
    }
    GS2C::SendAccountInstalledCer list{.iEnable = all["enabled"].ToBool(),
                                       .iCount = static_cast<int>(devices.size())};
    // This moves the devices away, so the count above has to be taken before it.
    list.sMCerInfo = Json(std::move(devices)).Write();
    Answers::Reply(game, peer, list);
}

void AddCertificateCommands(GameState& game) {
    auto add = [&game](const char* name, const char* arguments, const char* help,
                       std::function<void(std::istream&)> run) {
        game.commands.push_back(
            {name, arguments, help, [run](GameServer&, std::istream& line) { run(line); }});
    };
    add("codes", "app|phone|phones|related",
        "how players prove who they are: by the app, one phone, one of two, or only a related one",
        [&game](std::istream& line) {
            std::string way;
            line >> way;
            // Replaces the ways as a whole, so nothing of an earlier choice remains. "phones"
            // offers both numbers, "related" just the second, and any unknown word works like
            // "phone".
            game.Of<CertificateRules>().ways = {
                .iMethod = way == "app" ? QL_PHONE_METHON : PHONE_METHON,
                .sBindTel = way == "related" ? "" : "*",
                .sRelatedTel = way == "phones" || way == "related" ? "*" : ""};
        });
    add("certify", "", "gives all phones that play now a certificate", [&game](std::istream&) {
        game.network.ForEach([&](Peer& peer) {
            Session& session = game.sessions[&peer];
            // Players who haven't entered the game are passed over.
            if (!session.role) return;
            const std::string key = Random(16);
            // Stores a code as if it had been delivered, with the number 1 that the message below
            // carries. The phone can thus send an ordinary InstallCer, within the usual minute.
            game.Of<CertificateRules>().codes[key] = {session.account, CertifyPhone, 1};
            game.Send(peer, GS2C::NotifyInstallCer{.iCode = 1, .sVerifyKey = key});
        });
    });
    add("withdraw", "", "takes them away from these phones", [&game](std::istream&) {
        game.network.ForEach([&](Peer& peer) {
            // This also reaches players who are still held at the gate, since their visitor is
            // already set.
            const Visitor& visitor = VisitorOf(game, game.sessions[&peer]);
            if (!visitor.account.empty())
                TakeAway(game, visitor.account, [&](const Json& certificate) {
                    // The ids must be equal here, unlike in HasCertificate, where an empty one
                    // fits any device.
                    return certificate["deviceId"].ToText() == visitor.deviceId;
                });
        });
    });
}

}  // namespace

namespace Answers {

void certificates(GameState& game) {
    game.loginGates.push_back([&game](Peer& peer, const LoginRequest& login) {
        auto& rules = game.Of<CertificateRules>();
        // Set before the check, because a refused player needs it to ask for a code and install a
        // certificate.
        game.sessions[&peer].Of<Visitor>() = {login.account, login.deviceId};
        const bool passes =
            !CertificatesOf(game, login.account)["enabled"].ToBool() || HasCertificate(game, login);
        // Only a device that was let in is remembered for the account.
        if (passes)
            rules.devices[login.account] = login.deviceId;
        else
            game.Send(peer, GS2C::NeedInstallCer{rules.ways});
        return passes;
    });

    game.On<C2GS::GetVerifyCodeByIM>([&game](Peer& peer, Session& session,
                                             const C2GS::GetVerifyCodeByIM& request) {
        const Visitor& visitor = VisitorOf(game, session);
        const std::string key = SendCode(game, visitor, request.iUseScene,
                                         PlatformAccountOf(game, visitor.account), ", says the app");
        Reply(game, peer, GS2C::GetCodeByIMResult{.iRet = key.empty() ? NotDelivered : Granted, .sKey = key});
    });
    game.On<C2GS::GetVerifyCodeByTel>(
        [&game](Peer& peer, Session& session, const C2GS::GetVerifyCodeByTel& request) {
            const Visitor& visitor = VisitorOf(game, session);
            const WaysToProve& ways = game.Of<CertificateRules>().ways;
            const bool isRelated = request.iMode == RelatedPhone;
            std::string phone;  // Nothing is delivered to one that doesn't exist.
            // The phone is chosen by the request's mode, but only if the current ways offer it. A
            // related phone is told apart by words before the number.
            if (!(isRelated ? ways.sRelatedTel : ways.sBindTel).empty())
                phone = (isRelated ? "the phone related to " : "") + PhoneNumberOf(game, visitor.account);
            const std::string key = SendCode(game, visitor, request.iUseScene, phone,
                                             request.iType == VoiceCall ? ", says a voice" : "");
            Reply(game, peer,
                  GS2C::GetCodeByTelResult{
                      .iRet = key.empty() ? NotDelivered : Granted, .sKey = key, .iType = request.iType});
        });
    game.On<C2GS::InstallCer>([&game](Peer& peer, Session& session, const C2GS::InstallCer& request) {
        const Visitor& visitor = VisitorOf(game, session);
        // An empty token means that the player typed a code.
        const auto result = request.sToken.empty()
                                ? UseCode(game, visitor, CertifyPhone, request.sVerifyKey, request.iCode)
                                : UseToken(game, visitor, request.sToken);
        const std::string secret = result == Granted ? Random(24) : "";
        // The certificate is stored before the answer leaves, with the same secret that the phone
        // receives.
        if (result == Granted) Issue(game, visitor, request, secret);
        Reply(game, peer, GS2C::InstallCerResult{.iRet = result, .sPrivateKey = secret, .sVersion = "v1.1"});
    });

    game.On<C2GS::StartUsingCer>([&game](Peer& peer, Session& session, const auto&) {
        // Without a phone number no code could be delivered, so the player is first told to bind
        // one.
        if (PhoneNumberOf(game, session.account).empty())
            Reply(game, peer, GS2C::NeedBindMobile{});
        else
            Reply(game, peer, GS2C::NeedInstallCer{game.Of<CertificateRules>().ways});
    });
    game.On<C2GS::GetInstalledCerList>(
        [&game](Peer& peer, Session& session, const auto&) { SendList(game, peer, session); });
    game.On<C2GS::AskMgrCer>([&game](Peer& peer, Session&, const auto&) {
        Reply(game, peer, GS2C::AskMgrCer{game.Of<CertificateRules>().ways});
    });

    game.On<C2GS::CheckMgrCerCode>(
        [&game](Peer& peer, Session& session, const C2GS::CheckMgrCerCode& request) {
            Visitor& visitor = VisitorOf(game, session);
            // The purpose must match, so a code that was sent for certifying a phone doesn't open
            // the management of phones.
            const auto result = UseCode(game, visitor, ManagePhones, request.sVerifyKey, request.iCode);
            if (result == Granted) {
                visitor.mayManage = true;
                // The session remembers the proof for as long as it lasts; this entry carries it
                // over to a new connection for five minutes.
                game.Of<CertificateRules>().managers[{visitor.account, visitor.deviceId}] =
                    steady_clock::now() + std::chrono::minutes(5);
            }
            Reply(game, peer, GS2C::CheckMgrCerCodeResult{result});
        });
    // Only players who are in the game change their phones.
    auto mayManage = [&game](Session& session) {
        const Visitor& visitor = VisitorOf(game, session);
        // A player held at the gate may have named an account that his session doesn't play.
        if (visitor.account != session.account) return false;
        return visitor.mayManage ||
               game.Of<CertificateRules>().managers[{visitor.account, visitor.deviceId}] >
                   steady_clock::now();
    };
    game.On<C2GS::DelCer>([&game, mayManage](Peer& peer, Session& session, const C2GS::DelCer& request) {
        // NotProved stands unless the check below lets the request through.
        GS2C::DelCerResult answer{.iRet = NotProved, .sCerIDs = request.sCrtIDS};
        if (mayManage(session)) {
            // Several ids may come at once, as "3,7". One that matches is enough for Granted.
            const auto ids = Engine::Split(request.sCrtIDS, ",");
            const int taken = TakeAway(game, session.account, [&](const Json& certificate) {
                return std::ranges::count(ids, std::to_string(certificate["id"].ToInteger())) > 0;
            });
            answer.iRet = taken ? Granted : NoCertificate;
        }
        Reply(game, peer, answer);
    });
    game.On<C2GS::UpdateCerDesc>(
        [&game, mayManage](Peer& peer, Session& session, const C2GS::UpdateCerDesc& request) {
            GS2C::UpdateCerDescResult answer{
                .iRet = NotProved, .sCerIDs = request.sCrtIDS, .sDesc = request.sDesc};
            // An empty description changes nothing and leaves the code at NotProved.
            if (mayManage(session) && !request.sDesc.empty()) {
                int found = 0;
                // Takes each certificate by value, so that it can be altered and given back.
                ChangeCertificates(game, session.account, [&](Json certificate) {
                    if (std::to_string(certificate["id"].ToInteger()) == request.sCrtIDS) {
                        certificate.Set("desc", request.sDesc);
                        // Counted here, because ChangeCertificates doesn't count a certificate
                        // whose description was already the same.
                        ++found;
                    }
                    return certificate;
                });
                answer.iRet = found ? Granted : NoCertificate;
            }
            Reply(game, peer, answer);
        });
    AddCertificateCommands(game);
}

}  // namespace Answers
