/*
 * Keeps an age, a name flag and a daily count of minutes per account and holds minors to them.
 * Identity messages go through Register or RegisterNew and are answered in the client's old or new
 * family of messages. A login gate moves an identity from the platform account to its player, then
 * turns minors away for curfew or spent minutes; the hook at the start of play tells the others
 * how they stand. The tick takes minutes from minors in play, and the commands change the same
 * Rules and records while clients are connected.
 */
#include <cstdio>

#include "engine/base/clock.h"
#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "kit/account/rules/utilities.h"
#include "kit/identity/real_name/real_name_messages.h"
#include "kit/identity/real_name/verification_check.h"
#include "kit/identity/real_name/verification_mgr.h"
#include "kit/net/login_messages.h"
#include "tools/game_server/answers/authorities.h"
#include "tools/game_server/answers/login.h"

using Engine::Json;
using Tools::GameServer;
using Tools::GameState;
using Tools::Session;
using Peer = GameState::Peer;
using std::chrono::steady_clock;
using namespace BKPublic::Verification;

namespace {

// Accepted has to stay 0, because Register takes any other result of Check for a fault.
enum ResultCode { Accepted = 0, BadParameters = 20, KnownAlready = 58, NotMatching = 202, WrongNumber = 203 };
enum LoginErrorCode { NowIsCurfew = 102, PlayedEnough = 103 };

constexpr int grownUp = 18, minutesADay = 60;

// How strict the authorities are now.
struct Rules {
    // With TakesItsTime a registration is stored as Bind_Check, and TellStatus settles it once the
    // rule has changed.
    enum class NameCheck { Accepts, TakesItsTime, Refuses } nameCheck = NameCheck::Accepts;
    bool curfew = false;
    // How long a played minute really lasts; the command "minutes" can shorten it to one second.
    std::chrono::seconds minute{60};
    // The epoch means that no tick has come yet, see PassMinutes.
    steady_clock::time_point nextMinute{};
};

// What is known of a player: the age, the minutes that are left today, the state of the name. Of name and
// number only their digest is kept.
Json PersonOf(const GameState& game, const std::string& account) {
    return game.records.Get("people", account);
}

void Keep(GameState& game, const std::string& account, Json person) {
    game.records.Set("people", account, std::move(person));
}

// Reads the whole record, replaces one fact and writes it back, so the other facts survive. What
// is no object, such as the null that TakeOverIdentity leaves behind, starts again as an empty
// one.
template <class T>
void Change(GameState& game, const std::string& account, const char* fact, T value) {
    Json person = PersonOf(game, account);
    if (!person.IsObject()) person = Json::Object{};
    Keep(game, account, person.Set(fact, value));
}

int FlagOf(const GameState& game, const std::string& account) {
    return static_cast<int>(PersonOf(game, account)["flag"].ToInteger(Bind_None));
}

// An account without a stored age counts as grown up: the fallback is 18, and 18 < 18 is false.
bool IsMinor(const GameState& game, const std::string& account) {
    return PersonOf(game, account)["age"].ToInteger(grownUp) < grownUp;
}

// The local date, with years counted from 1900 and months from 0 in std::tm: 125, 0 and 7 stand
// for 7 January 2025. It is compared for equality alone, so the form matters little as long as
// writing and reading share it.
std::string Today() {
    const std::tm day = Engine::Clock::Local(Engine::Clock::Now());
    return Engine::Format("{0}-{1}-{2}", day.tm_year + 1900, day.tm_mon + 1, day.tm_mday);
}

// A count stored on another day is ignored, which gives everybody the full 60 minutes again at
// local midnight without anything having to reset the records.
int MinutesLeft(const GameState& game, const std::string& account) {
    Json person = PersonOf(game, account);
    return person["day"].ToText() == Today() ? static_cast<int>(person["minutes"].ToInteger(minutesADay))
                                             : minutesADay;
}

// The day has to be stored along with the count; with an older day beside it, MinutesLeft would
// pass over the new number and return 60.
void SetMinutesLeft(GameState& game, const std::string& account, int minutes) {
    Change(game, account, "day", Today());
    Change(game, account, "minutes", minutes);
}

struct Identity {
    int area = 0;
    std::string idCard, name;
};

// Clients check the same, but nobody has to believe them.
int Check(GameState& game, const std::string& account, const Identity& identity) {
    using Rule = VerificationCheck;
    // Area 0 is the mainland, 1 to 5 are the regions whose names follow the other rule.
    if (account.empty() || identity.area < 0 || identity.area > 5) return BadParameters;
    bool mainland = identity.area == 0;
    // The number comes before the name, so a mainland identity with both wrong is answered with
    // WrongNumber. Other areas skip this check and have their card looked at below.
    if (mainland && Rule::CheckIDCard(identity.idCard) != Rule::Success) return WrongNumber;
    // The tips are texts about what is wrong, so an empty one means that the rule has no
    // objection.
    if (!(mainland ? Rule::GetRealNameTips(identity.name) : Rule::GetOverSeaNameTips(identity.name))
             .empty() ||
        !Rule::GetOtherCardTips(identity.idCard).empty())
        return BadParameters;
    // Reached by well-formed identities alone: a refusal by the authorities doesn't hide a
    // BadParameters or WrongNumber.
    return game.Of<Rules>().nameCheck == Rules::NameCheck::Refuses ? NotMatching : Accepted;
}

// The account goes into the digest too, so two digests can be compared only if both were made for
// the same account name.
std::string DigestOf(GameState& game, const std::string& account, const Identity& identity) {
    return Engine::Md5::HexOf(Answers::IssuedPassword(game, account) + identity.name + identity.idCard);
}

// Stores nothing if Check finds a fault, and otherwise overwrites what was known before; whoever
// must not replace an identity has to go through RegisterNew. Minutes already used today stay, as
// Change touches single facts.
int Register(GameState& game, const std::string& account, const Identity& identity) {
    if (int fault = Check(game, account, identity)) return fault;
    bool waits = game.Of<Rules>().nameCheck == Rules::NameCheck::TakesItsTime;
    Change(game, account, "flag", static_cast<int>(waits ? Bind_Check : Bind_Success));
    // Only a mainland card tells an age. Players of other areas are stored as 18 and so aren't
    // held to the limits for minors.
    Change(game, account, "age",
           identity.area == 0 ? VerificationCheck::GetIDCardAge(identity.idCard) : grownUp);
    Change(game, account, "digest", DigestOf(game, account, identity));
    return Accepted;
}

// Of an account that was just registered: whoever knows its name may give it an identity, but only the first.
// A client whose answer was lost tells it once more.
int RegisterNew(GameState& game, const std::string& account, const Identity& identity) {
    // Bindings lead from a platform account to the account that plays for it. Once there is one,
    // the identity may have moved there, so the flag and the digest are looked up with the owner.
    const std::string player = game.records.Get("bindings", account).ToText();
    const std::string& owner = player.empty() ? account : player;
    // A flag of Bind_Fail counts as a first identity too. The new record goes under the platform
    // account even if it has an owner; TakeOverIdentity moves it at the owner's next login.
    if (FlagOf(game, owner) == Bind_None) return Register(game, account, identity);
    // The digest is made for the platform account, not for the owner, since that is the name it
    // was stored with before the record moved.
    bool isSame = PersonOf(game, owner)["digest"].ToText() == DigestOf(game, account, identity);
    return isSame ? Accepted : KnownAlready;
}

// The first login with a new platform account makes the account that plays for it.
void TakeOverIdentity(GameState& game, const std::string& account) {
    // Takes the first platform account of this player that has a record, replacing what the
    // player's own account had. Emptying the source makes the move happen once; otherwise each
    // login would bring back the old age and minutes.
    for (auto [platformAccount, owner] : game.records.All("bindings").Members())
        if (Json person = PersonOf(game, platformAccount); owner.ToText() == account && person.IsObject()) {
            Keep(game, account, person);
            return Keep(game, platformAccount, nullptr);
        }
}

// Accounts by a phone of the mainland need a name, also when their player went past the form.
bool OwesName(const GameState& game, const std::string& account) {
    // A name that is still being checked is owed no more; after Bind_Fail it is owed again.
    int flag = FlagOf(game, account);
    if (flag == Bind_Success || flag == Bind_Check) return false;
    constexpr std::string_view kind = "bkt:";
    // The prefix is tested before it is cut off, because substr throws when a key is shorter than
    // the four characters. One binding with a mainland phone number is enough.
    for (const auto& [key, owner] : game.records.All("bindings").Members())
        if (owner.ToText() == account && key.starts_with(kind) &&
            BKPublic::DaDed::Vessel::Utilities::ValidateMobileCN(key.substr(kind.size())))
            return true;
    return false;
}

// Generation is the family of messages the client understands. A refusal sends its text first and
// then the result; all refusals but KnownAlready share the second text, BadParameters included.
template <class Generation>
void Answer(GameState& game, Peer& peer, int result) {
    if (result != Accepted)
        Answers::Reply(game, peer,
                       typename Generation::Prompt{
                           {result == KnownAlready ? "该帐号已实名" : "姓名与身份证号码不匹配"}});
    Answers::Reply(game, peer, typename Generation::SubmitResult{.result = result});
}

// Sends the stored flag as it is. A check that is still open isn't settled here, that is left to
// TellStatus.
template <class Generation>
void TellInfo(GameState& game, Peer& peer, const Session& session) {
    int flag = FlagOf(game, session.account);
    bool known = flag == Bind_Success || flag == Bind_Check;
    typename Generation::BindInfo info{{.bindFlag = flag}};
    if (known) info.idCard = info.name = "**";  // The server doesn't know them any more.
    Answers::Reply(game, peer, info);
}

void TellStatus(GameState& game, Peer& peer, const Session& session) {
    auto& rules = game.Of<Rules>();
    int flag = FlagOf(game, session.account);
    // An open check is decided when the client asks, not when the rule changes: after "names
    // refuse" a waiting flag becomes Bind_Fail at the next query. The outcome is stored, so a
    // later change of the rule doesn't alter it.
    if (flag == Bind_Check && rules.nameCheck != Rules::NameCheck::TakesItsTime) {
        flag = rules.nameCheck == Rules::NameCheck::Accepts ? Bind_Success : Bind_Fail;
        Change(game, session.account, "flag", flag);
    }
    Answers::Reply(game, peer, GS2C::New::Status{{flag}});
}

// Visits connected minors who are in play; a session whose role is still 0 is passed over, so
// waiting before the game costs no minutes.
void ForMinors(GameState& game, const std::function<void(Peer&, const std::string& account)>& visit) {
    game.network.ForEach([&](Peer& peer) {
        const Session& session = game.sessions[&peer];
        if (session.role && IsMinor(game, session.account)) visit(peer, session.account);
    });
}

// Notices come when there is much left, little and nothing.
void TellTimeLeft(GameState& game, Peer& peer, const std::string& account) {
    // Going from 31 to 30 sends a notice, from 30 to 29 none. The last two, 1 and 0, are both
    // told.
    int left = MinutesLeft(game, account);
    if (left == minutesADay || left == 30 || left == 15 || left == 5 || left <= 1)
        game.Send(peer, GS2C::TimeLimit{{left}});
}

// Called on each tick but acts once per rules.minute. The next one is counted from now, so a late
// tick costs one minute and the missed ones aren't made up for.
void PassMinutes(GameState& game) {
    auto& rules = game.Of<Rules>();
    auto now = steady_clock::now();
    if (now < rules.nextMinute) return;
    // The first tick merely starts the clock; without this the start of the server would itself
    // cost a minute.
    bool first = rules.nextMinute == steady_clock::time_point{};
    // Set before the return below, so the clock runs on during a curfew and its end doesn't take a
    // minute at once.
    rules.nextMinute = now + rules.minute;
    if (first || rules.curfew) return;
    ForMinors(game, [&](Peer& peer, const std::string& account) {
        int left = MinutesLeft(game, account);
        // Stops at 0, so the last notice isn't repeated each minute. Nothing is closed here: the
        // player is told, and the login gate refuses the next login.
        if (left == 0) return;
        SetMinutesLeft(game, account, left - 1);
        TellTimeLeft(game, peer, account);
    });
}

void AddCommands(GameState& game) {
    // Wraps a command that needs just the rest of its line into the form the list expects,
    // dropping the server argument.
    auto add = [&game](const char* name, const char* arguments, const char* help,
                       std::function<void(std::istream&)> run) {
        game.commands.push_back(
            {name, arguments, help, [run](GameServer&, std::istream& line) { run(line); }});
    };
    add("age", "YEARS", "all who play now are so old", [&game](std::istream& line) {
        // Stays 18 if no argument follows, as reading at the end of a line leaves the variable
        // alone; a word that is no number makes it 0.
        int years = grownUp;
        line >> years;
        game.network.ForEach([&](Peer& peer) {
            const Session& session = game.sessions[&peer];
            if (session.role) Change(game, session.account, "age", years);
        });
    });
    add("minutes", "LEFT [SECONDS]", "children may play so long; a minute may be shorter",
        [&game](std::istream& line) {
            // "minutes 10 1" gives ten minutes that pass in ten seconds; "minutes" alone leaves
            // none, at the usual length.
            int left = 0, seconds = 60;
            line >> left >> seconds;
            auto& rules = game.Of<Rules>();
            // At least one second, since with 0 or less every tick would take a minute.
            rules.minute = std::chrono::seconds(std::max(1, seconds));
            // Starts the minute anew, so the count just given isn't shortened by what remained of
            // the old one.
            rules.nextMinute = steady_clock::now() + rules.minute;
            ForMinors(game, [&](Peer& peer, const std::string& account) {
                SetMinutesLeft(game, account, left);
                if (!rules.curfew) game.Send(peer, GS2C::TimeLimit{{left}});
            });
        });
    add("curfew", "on|off", "whether it is too late for children", [&game](std::istream& line) {
        std::string state;
        line >> state;
        // Everything but "off" starts the curfew, also a missing word. Ending it sends nothing to
        // the clients.
        game.Of<Rules>().curfew = state != "off";
        if (game.Of<Rules>().curfew)
            ForMinors(game, [&](Peer& peer, const std::string&) { game.Send(peer, GS2C::Curfew{}); });
    });
    add("names", "accept|wait|refuse", "what the name check does", [&game](std::istream& line) {
        std::string state;
        line >> state;
        using enum Rules::NameCheck;
        // Any other word, or none, accepts. Checks that are open now stay so until their client
        // asks for its status.
        game.Of<Rules>().nameCheck = state == "refuse" ? Refuses : state == "wait" ? TakesItsTime : Accepts;
    });
    add("regions", "yes|no", "whether players from elsewhere may tell their region",
        [&game](std::istream& line) {
            std::string state;
            line >> state;
            // The switch is inverted: "no" sends 1, anything else 0.
            game.network.ForEach(
                [&](Peer& peer) { game.Send(peer, GS2C::New::RegionSwitch{{state == "no" ? 1 : 0}}); });
        });
    add("form", "FLAG [1]", "opens the form in its new look; 1 shows its close button",
        [&game](std::istream& line) {
            GS2C::Old::ShowForm form;
            line >> form.bindFlag >> form.showClose;
            game.network.ForEach([&](Peer& peer) { game.Send(peer, form); });
        });
    add("guide", "1|2", "leads players to an account of their own; 1 forces them",
        [&game](std::istream& line) {
            int force = 2;
            line >> force;
            game.network.ForEach([&](Peer& peer) { game.Send(peer, GS2C::Guide{{force}}); });
        });
    add("reset", "ACCOUNT", "its identity was changed on another phone", [&game](std::istream& line) {
        GS2C::New::Reset reset{
            {.deviceId = "another phone", .time = static_cast<int>(Engine::Clock::UnixSeconds())}};
        line >> reset.account;
        game.network.ForEach([&](Peer& peer) { game.Send(peer, reset); });
    });
}

}  // namespace

namespace Answers {

void real_name(GameState& game) {
    game.On<C2GS::RequestInfo>(
        [&game](Peer& peer, Session& session, const auto&) { TellInfo<GS2C::New>(game, peer, session); });
    game.On<C2GS::OldRequestInfo>(
        [&game](Peer& peer, Session& session, const auto&) { TellInfo<GS2C::Old>(game, peer, session); });
    game.On<C2GS::QueryVerifyInfo>(
        [&game](Peer& peer, Session& session, const auto&) { TellStatus(game, peer, session); });

    game.On<C2GS::SetIdentity>([&game](Peer& peer, Session& session, const C2GS::SetIdentity& message) {
        // Other types are about the account that is logged in, this one about the account named in
        // the message.
        constexpr int ofNewAccount = 2;
        if (!session.greeted) return game.Complain(peer, "an identity before the answer to the hello");
        const Identity identity{message.area, message.idCard, message.name};
        bool isNew = message.type == ofNewAccount;
        // The prefix makes the key the one that bindings use and that OwesName looks for.
        int result = isNew ? RegisterNew(game, "bkt:" + message.account, identity)
                           : Register(game, session.account, identity);
        Answer<GS2C::New>(game, peer, result);
        // A check that takes its time opens the status at once. For a new account this is left
        // out, because the identity belongs to another account than the session's.
        if (result == Accepted && !isNew && FlagOf(game, session.account) == Bind_Check)
            Reply(game, peer, GS2C::New::OpenStatus{});
    });
    game.On<C2GS::OldSetIdentity>([&game](Peer& peer, Session& session, const C2GS::OldSetIdentity& message) {
        Answer<GS2C::Old>(game, peer,
                          Register(game, session.account, {message.area, message.idCard, message.name}));
    });
    game.On<C2GS::OldSetIdentityOfAccount>(
        [&game](Peer& peer, Session& session, const C2GS::OldSetIdentityOfAccount& message) {
            if (!session.greeted) return game.Complain(peer, "an identity before the answer to the hello");
            Answer<GS2C::Old>(
                game, peer,
                RegisterNew(game, "bkt:" + message.account, {message.area, message.idCard, message.name}));
        });

    game.loginGates.push_back([&game](Peer& peer, const Tools::LoginRequest& login) {
        // Has to come before the age is asked: it may still lie with the platform account, and a
        // minor's first login would pass as that of a grown-up.
        TakeOverIdentity(game, login.account);
        if (!IsMinor(game, login.account)) return true;
        // Curfew goes before spent minutes if both hold. A code of 0 lets the login pass, any
        // other is sent and stops it.
        int code = game.Of<Rules>().curfew                 ? NowIsCurfew
                   : MinutesLeft(game, login.account) == 0 ? PlayedEnough
                                                           : 0;
        if (code) game.Send(peer, BKPublic::XB::GS2C::LoginError{code});
        return code == 0;
    });
    game.startedPlay.push_back([&game](Peer& peer, Session& session) {
        // Before the test for minors, since grown-ups owe a name as well.
        if (OwesName(game, session.account)) TellInfo<GS2C::New>(game, peer, session);
        if (!IsMinor(game, session.account)) return;
        // A client that comes back after a loss passes no login.
        if (game.Of<Rules>().curfew) return game.Send(peer, GS2C::Curfew{});
        // Only minors outside a curfew get here; they hear of the limit first and then, at the
        // marks of TellTimeLeft, how much is left.
        game.Send(peer, GS2C::TeenLoginTips{});
        TellTimeLeft(game, peer, session.account);
    });
    game.tick.push_back([&game] { PassMinutes(game); });
    AddCommands(game);
}

}  // namespace Answers
