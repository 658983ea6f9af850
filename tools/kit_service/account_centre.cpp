/*
 * Answers the account requests of clients and game servers with JSON that holds `code` and `data`.
 * Serve ties each path to an operation through Answer, which takes the lock, checks the signature
 * where the path has one, and turns a thrown Refused into the answer. Accounts live in the
 * records; codes, proofs, tokens and counts are only in memory. Codes link the operations:
 * SendCode or MakePicture makes one, UseCode or UseCodeSentTo spends it, and CheckCode trades it
 * for a token that Register and ChangePassword take as proof of a phone.
 */
#include "tools/kit_service/account_centre.h"

#include <algorithm>
#include <cstdio>

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "kit/foundation/web/account_centre.h"
#include "tools/kit_service/code_picture.h"

using Engine::Json;

namespace Tools {
namespace {

// These numbers go out as the answer's `code`, where 0 means success. Clients see them, so they
// can't be renumbered freely.
enum Refusal {
    WrongPassword = 1,
    TooManyLogins = 13,
    NoSuchAccount = 23,
    NotActive = 99,
    BeingCancelled = 216,
    Missing = 10000,
    Invalid = 10001,
    WrongCode = 10101,
    CodeGone = 10102,
    CodeWanted = 10103,
    BadPhone = 10205,
    CodesTooOften = 10232,
    Unknown = 10300,
    NotActivated = 10301,
    Taken = 10303,
    SamePassword = 10327,
    OtherPhone = 10352,
    ActiveAlready = 10353,
    NoPhone = 10356,
    PhoneBoundAlready = 10361,
};

// What an operation throws instead of an answer.
struct Refused {
    // A plain int, not a Refusal, because ObeyWishes throws whatever number was wished for.
    int code;
    Json data = {};
};

std::string Secret() { return Engine::ToHex(Engine::RandomBytes(8)); }

std::string Digits(std::size_t count) { return Engine::RandomText(count, "0123456789"); }

bool IsNumber(const std::string& text) {
    return !text.empty() && text.find_first_not_of("0123456789") == text.npos;
}

std::string Need(const HttpCall& call, std::string_view name) {
    std::string value = call.Field(name);
    if (value.empty()) throw Refused{Missing};
    return value;
}

std::vector<FormField> FieldsOf(const HttpCall& call) {
    return call.method == "GET" ? call.query : call.form;
}

// The centre's own view of a signature: names and values in the order of the names, then the salt or, hidden
// with the game's key, that key.
void CheckSignature(const HttpCall& call, const std::string& signKey) {
    // The map sorts the query's fields by name, and of two with the same name the last one counts.
    // The path /urs/x with b=2 and a=1 gives /urs/xa1b2.
    std::map<std::string, std::string> fields;
    for (const auto& field : call.query)
        if (field.name != "sign") fields[field.name] = field.value;
    std::string text = call.path;
    for (const auto& [name, value] : fields) text += name + value;
    if (signKey.empty()) {
        text = Engine::ToLower(text + BKPublic::accountCentre->salt);
    } else {
        std::vector<std::string> bytes;
        // The key goes in as decimal byte values: "ab" adds "97,98". The same key then enciphers
        // the whole text in lower case.
        for (unsigned char byte : signKey) bytes.push_back(std::to_string(byte));
        text = Engine::ToHex(Engine::Encipher(Engine::Cipher::DesEcb, signKey,
                                              Engine::ToLower(text + Engine::Join(bytes, ","))));
    }
    if (fields["signmode"] != "1" || call.Field("sign") != Engine::Md5::HexOf(text)) throw Refused{Invalid};
}

// Who plays with errors asks for them by name.
void ObeyWishes(const HttpCall& call) {
    for (const auto& field : FieldsOf(call)) {
        // The value "error-10101@mail" leaves "10101@mail", which is cut at the first other
        // character to 10101. The phone 19900010101 gives the same number from its last five
        // digits. Both are answered like a wrong code. Where a value holds "error-", that goes
        // before the phone.
        auto wish = field.value.find("error-");
        bool phone = field.value.starts_with("199000") && field.value.size() == 11;
        std::string code = wish != field.value.npos ? field.value.substr(wish + 6)
                           : phone                  ? field.value.substr(6)
                                                    : "";
        code = code.substr(0, code.find_first_not_of("0123456789"));
        if (auto number = Engine::ParseNumber<int>(code)) throw Refused{*number};
    }
}

}  // namespace

AccountCentre::AccountCentre(const Engine::Path& records, Deliver deliver)
    : records_(records), deliver_(std::move(deliver)) {
    if (!deliver_)
        deliver_ = [](const std::string& to, const std::string& text) {
            std::fprintf(stderr, "To %s: %s\n", to.c_str(), text.c_str());
        };
}

void AccountCentre::Serve(HttpServer& server) {
    // Needed before the first letter goes out, as activation links begin with it.
    address_ = server.Url("");
    // Without a key of their own, these paths expect the signature with the salt.
    Answer(server, "/common/send_smscode", &AccountCentre::SendCode);
    Answer(server, "/common/checksms", &AccountCentre::CheckCode);
    Answer(server, "/urs/get_imgcode", &AccountCentre::NewPicture);
    Answer(server, "/urs/modify_password_by_mobile", &AccountCentre::ChangePassword);
    Answer(server, "/urs/set_bind_phone", &AccountCentre::BindPhone);
    Answer(server, "/urs/resend_active_mail", &AccountCentre::SendActivation);
    Answer(server, "/urs/get_pwd_by_mail", &AccountCentre::SendPassword);
    const std::string gameKey = BKPublic::accountCentre->gameKey;
    const std::pair<const char*, Operation> forGames[] = {
        {"/urs/reg_acct", &AccountCentre::Register},
        {"/urs/isexist_acct", &AccountCentre::TellState},
        {"/urs/get_pass_method", &AccountCentre::TellResettingWays}};
    for (auto [path, operation] : forGames) {
        // Each of these is served twice: under its own path with the salt, and under /game with
        // the game's key.
        Answer(server, path, operation);
        Answer(server, std::string("/game") + path, operation, gameKey);
    }

    // These carry no signature.
    const std::pair<const char*, Operation> unsignedOnes[] = {
        {"/ac/unreg", &AccountCentre::Cancel},
        {"/activate", &AccountCentre::Activate},
        {"/inner/login", &AccountCentre::LogIn},
        {"/inner/info", &AccountCentre::TellInfo},
        {"/inner/register", &AccountCentre::RegisterBound},
        {"/inner/redeem", &AccountCentre::RedeemToken},
        {"/inner/deliver", &AccountCentre::PassOn},
        {"/inner/trouble", &AccountCentre::MakeTrouble}};
    // "none" is no key but a mark: Answer then skips the signature and never loses the reply.
    for (auto [path, operation] : unsignedOnes) Answer(server, path, operation, "none");
}

void AccountCentre::Answer(HttpServer& server, const std::string& path, Operation operation,
                           const std::string& signKey) {
    // The path's settings are copied, as this handler outlives the call. The centre itself is not,
    // so it must live as long as the server answers.
    server.Answer(path, [=, this](const HttpCall& call) {
        // Held for the whole operation, so operations never overlap and need no locks of their
        // own. deliver_ runs under it too and must not wait for another answer of this centre.
        std::lock_guard guard(lock_);
        Json answer;
        try {
            if (signKey != "none") CheckSignature(call, signKey);
            ObeyWishes(call);
            answer.Set("code", 0).Set("data", (this->*operation)(call));
        } catch (const Refused& refused) {
            answer.Set("code", refused.code).Set("data", refused.data);
        }
        // The operation has already run here, so a reply that gets lost has still spent its code
        // or added its account. asked_ holds whole targets: the same request gets through the
        // second time, while one with another query is lost first.
        HttpAnswer reply{.body = answer.Write(), .type = "application/json", .delay = late_};
        // Its lines to game servers are good.
        if (loses_ && signKey != "none" && asked_.insert(call.target).second) reply.cutAt = 0;
        return reply;
    });
}

// The minute starts with the first event and doesn't slide; the first call after it starts again
// at 0. The caller raises the count through the reference. Prefixes such as "login of " keep
// counts for the same name apart.
int& AccountCentre::Times(const std::string& what) {
    Count& count = counts_[what];
    if (Engine::Clock::Now() - count.since > std::chrono::minutes(1)) count = {Engine::Clock::Now(), 0};
    return count.times;
}

const Json& AccountCentre::Account(const std::string& name) const { return records_.Get("accounts", name); }

void AccountCentre::Change(const std::string& name, const char* fact, Json value) {
    // The records take an account as a whole, so one fact is changed in a copy that then replaces
    // it.
    Json account = Account(name);
    account.Set(fact, std::move(value));
    records_.Set("accounts", name, std::move(account));
}

void AccountCentre::Add(const std::string& name, const std::string& password, const std::string& phone) {
    // An existing name is never overwritten, not even one that still waits for its activation; the
    // code only tells the two cases apart. A name without '@' is a phone number and active at
    // once.
    if (const Json& known = Account(name); !known.IsNull())
        throw Refused{known["active"].ToBool() ? Taken : NotActivated};
    records_.Set("accounts", name,
                 Json::Object{{"password", password}, {"phone", phone}, {"active", !name.contains('@')}});
}

void AccountCentre::UseCode(const std::string& key, const std::string& text, const std::string& phone) {
    // A code is good once. A wrong phone counts as a wrong try like a wrong text. The fifth wrong
    // try still gets WrongCode but removes the code, so the sixth gets CodeGone.
    auto code = codes_.find(key);
    if (code == codes_.end()) throw Refused{CodeGone};
    if (code->second.text != text || code->second.phone != phone) {
        if (--code->second.triesLeft == 0) codes_.erase(code);
        throw Refused{WrongCode};
    }
    codes_.erase(code);
}

// Who registers by mail tells the code of a phone, but not which request it answers.
void AccountCentre::UseCodeSentTo(const std::string& phone, const std::string& text) {
    // Without a key there is no single code whose triesLeft could go down, so the tries are
    // counted by phone, right ones included. The sixth within the minute is refused.
    if (++Times("registration of " + phone) > 5) throw Refused{CodesTooOften};
    auto code = std::ranges::find_if(
        codes_, [&](const auto& sent) { return sent.second.phone == phone && sent.second.text == text; });
    if (code == codes_.end()) throw Refused{WrongCode};
    codes_.erase(code);
}

// Who asks often must read a picture.
void AccountCentre::UsePicture(const HttpCall& call) {
    // Counted by path, so all callers share the three free requests of a minute. From the fourth
    // on, the refusal itself carries a picture to read.
    if (++Times(call.path) <= 3) return;
    std::string text = call.Field("vcode");
    if (text.empty()) throw Refused{CodeWanted, MakePicture()};
    try {
        UseCode(call.Field("vkey"), text, "");
    } catch (const Refused& refused) {
        // The failed try may have used up the old picture, so the client gets a new one along with
        // the reason.
        throw Refused{refused.code, MakePicture()};
    }
}

Json AccountCentre::MakePicture() {
    std::string key = Secret(), text = Digits(4);
    codes_[key] = {text, ""};
    return Json::Object{{"vkey", key}, {"img", Engine::ToBase64(CodePicture(text))}};
}
Json AccountCentre::NewPicture(const HttpCall&) { return MakePicture(); }

Json AccountCentre::SendCode(const HttpCall& call) {
    std::string phone = Need(call, "phone"), key = Secret(), text = Digits(6);
    if (!IsNumber(phone)) throw Refused{BadPhone};
    // Counted before a code is made: the fourth request in a minute leaves the earlier codes as
    // they are.
    if (++Times(phone) > 3) throw Refused{CodesTooOften};
    codes_[key] = {text, phone};
    const bool calls = call.Field("type") == "3";
    deliver_(phone, text + (calls ? " is your code, says a voice" : " is your code"));
    return Json::Object{{"smskey", key}};
}

// Who lost the answer may ask again, and who lost the code's key tells the phone.
Json AccountCentre::CheckCode(const HttpCall& call) {
    const std::string key = Need(call, "smskey"), text = Need(call, "smscode");
    // Checking spends the code, so a repeated request would find it gone. The token kept under key
    // and code answers it instead. A failed check leaves an empty entry, which the next try treats
    // as new.
    std::string& token = tokens_[key + ' ' + text];
    if (token.empty()) {
        // Read before the code is spent, because that erases the phone with it. If the key belongs
        // to no code, it may be the phone itself, which the search below finds out.
        const std::string phone = codes_.contains(key) ? codes_[key].phone : key;
        if (std::ranges::any_of(codes_, [&](const auto& sent) { return sent.second.phone == key; }))
            UseCodeSentTo(key, text);
        else
            UseCode(key, text, phone);
        token = Secret();
        proofs_[token] = phone;
    }
    return Json::Object{{"token", token}};
}

// A phone is proved by a token, or by its code at once.
Json AccountCentre::Register(const HttpCall& call) {
    std::string name = Need(call, "acct"), password = Need(call, "pass"), phone = call.Field("phone");
    std::string code = call.Field("smscode").empty() ? call.Field("vcode") : call.Field("smscode");
    auto proof = proofs_.find(call.Field("token"));
    if (!name.contains('@')) {
        // A name without '@' is a phone, and the token must prove this very number, not just some
        // phone.
        if (proof == proofs_.end() || proof->second != name) throw Refused{CodeWanted};
    } else if (!phone.empty()) {
        UseCodeSentTo(phone, code);
    } else {
        UsePicture(call);
    }
    // The account must exist before the letter, since SendActivationTo refuses unknown names. An
    // account named by a phone number is also bound to it.
    Add(name, password, name.contains('@') ? phone : name);
    if (name.contains('@')) SendActivation(call);
    const std::string token = Secret();
    // Only the hash is kept; RedeemToken hashes what it is given and compares.
    Change(name, "token", Engine::Md5::HexOf(token));
    return Json::Object{{"token", token}};
}

Json AccountCentre::TellState(const HttpCall& call) {
    const Json& account = Account(Need(call, "acct"));
    if (account.IsNull()) throw Refused{Unknown};
    return Json::Object{{"isactive", account["active"].ToBool() ? 1 : 0}};
}

Json AccountCentre::TellResettingWays(const HttpCall& call) {
    std::string name = Need(call, "acct");
    // Comes before the picture, so unknown names don't use up the free requests.
    if (Account(name).IsNull()) throw Refused{Unknown};
    UsePicture(call);
    return Json::Object{{"phone", Account(name)["phone"].ToText()},
                        {"email", name.contains('@') ? name : ""}};
}

Json AccountCentre::ChangePassword(const HttpCall& call) {
    std::string name = Need(call, "acct"), phone = Need(call, "phone"), password = Need(call, "pass");
    if (Account(name).IsNull()) throw Refused{Unknown};
    if (Account(name)["phone"].ToText().empty()) throw Refused{NoPhone};
    // Clients abroad send the number without the area code that it has here.
    const std::string known = Account(name)["phone"].ToText();
    // If 00821012345678 is known, 1012345678 passes: it is four characters shorter and the known
    // number ends with it.
    if (known != phone && !(known.size() == phone.size() + 4 && known.ends_with(phone)))
        throw Refused{OtherPhone};
    // From here on the full number counts, as proofs and codes are compared with it exactly.
    phone = known;
    // A token from CheckCode is enough. Only without a fitting one are the code and its key
    // needed.
    if (auto proof = proofs_.find(call.Field("token")); proof == proofs_.end() || proof->second != phone)
        UseCode(call.Field("smskey"), Need(call, "smscode"), phone);
    if (Account(name)["password"].ToText() == password) throw Refused{SamePassword};
    Change(name, "password", password);
    return {};
}

Json AccountCentre::BindPhone(const HttpCall& call) {
    std::string name = Need(call, "acct"), phone = Need(call, "phone");
    if (Account(name).IsNull()) throw Refused{Unknown};
    // Any other code becomes part of the stored number, so the SMS code must have been sent to the
    // number in that longer form.
    if (call.Field("phonecode") != "86") phone = call.Field("phonecode") + phone;
    if (Account(name)["phone"].ToText() == phone) throw Refused{PhoneBoundAlready};
    UseCode(Need(call, "smskey"), Need(call, "smscode"), phone);
    Change(name, "phone", phone);
    return {};
}

Json AccountCentre::SendActivation(const HttpCall& call) {
    SendActivationTo(Need(call, "acct"));
    return {};
}

void AccountCentre::SendActivationTo(const std::string& name) {
    if (Account(name).IsNull()) throw Refused{Unknown};
    if (Account(name)["active"].ToBool()) throw Refused{ActiveAlready};
    const std::string key = Secret();
    // Kept under the account's name instead of a random key, so a new letter replaces the older
    // one, whose link then no longer works, and the tries start again at five.
    codes_[name] = {key, ""};
    deliver_(name, "activate your account at " + address_ + "/activate?key=" + key +
                       "&acct=" + Engine::EscapeUrl(name));
}

Json AccountCentre::Activate(const HttpCall& call) {
    std::string name = Need(call, "acct");
    UseCode(name, Need(call, "key"), "");
    Change(name, "active", true);
    return "The account is active.";
}

Json AccountCentre::SendPassword(const HttpCall& call) {
    std::string name = Need(call, "acct"), password = Secret();
    if (Account(name).IsNull()) throw Refused{Unknown};
    if (++Times("password of " + name) > 3) throw Refused{CodesTooOften};
    // LogIn compares the stored password with the field passmd5, so the hash is stored, while the
    // letter carries the password itself.
    Change(name, "password", Engine::Md5::HexOf(password));
    deliver_(name, password + " is your new password");
    return {};
}

Json AccountCentre::Cancel(const HttpCall& call) {
    // Throws unless the password is right and the account is active and not yet cancelled, so the
    // change below always meets an existing account. That is only marked, and its name stays
    // taken.
    LogIn(call);
    Change(call.Field("account"), "cancelled", true);
    return {};
}

Json AccountCentre::LogIn(const HttpCall& call) {
    std::string name = Need(call, "account");
    const Json& account = Account(name);
    if (account.IsNull()) throw Refused{NoSuchAccount};
    // Only wrong passwords count, but after five of them even the right one is refused until the
    // minute is over. The account's state is looked at after the password, so only who knows that
    // learns of it.
    int& wrongPasswords = Times("login of " + name);
    if (wrongPasswords >= 5) throw Refused{TooManyLogins};
    if (account["password"].ToText() != call.Field("passmd5")) {
        ++wrongPasswords;
        throw Refused{WrongPassword};
    }
    if (!account["active"].ToBool()) throw Refused{NotActive};
    if (account["cancelled"].ToBool()) throw Refused{BeingCancelled};
    return Json::Object{{"phone", account["phone"].ToText()}};
}

Json AccountCentre::TellInfo(const HttpCall& call) {
    return Json::Object{{"phone", Account(Need(call, "account"))["phone"].ToText()}};
}

// For a player inside the game. A mail account with a phone, whose code came before, waits for its letter;
// another one is active at once.
Json AccountCentre::RegisterBound(const HttpCall& call) {
    std::string phone = call.Field("phone");
    // The code is spent before the name is looked at, so a retry after a taken name needs a new
    // one.
    if (!phone.empty()) UseCodeSentTo(phone, call.Field("smscode"));
    const std::string name = Need(call, "account");
    Add(name, Need(call, "passmd5"), phone);
    if (phone.empty())
        Change(name, "active", true);
    else
        SendActivationTo(name);
    return {};
}

// A registration's token is good once.
Json AccountCentre::RedeemToken(const HttpCall& call) {
    std::string name = Need(call, "account"), token = Need(call, "token");
    if (Account(name)["token"].ToText() != Engine::Md5::HexOf(token)) throw Refused{CodeGone};
    // Must follow the comparison: it takes the stored hash away, so the same token fails the next
    // time.
    Change(name, "token", nullptr);
    return {};
}

Json AccountCentre::MakeTrouble(const HttpCall& call) {
    // A call without fields ends all trouble. The reply is built after this, so a new delay
    // already holds for the answer to this call.
    late_ = std::chrono::seconds(Engine::ParseNumber<int>(call.Field("late")).value_or(0));
    loses_ = !call.Field("lose").empty();
    // Requests that got through before are lost once more under the new setting.
    asked_.clear();
    return {};
}

// A game server's own message to a player.
Json AccountCentre::PassOn(const HttpCall& call) {
    deliver_(Need(call, "to"), Need(call, "text"));
    return {};
}

}  // namespace Tools
