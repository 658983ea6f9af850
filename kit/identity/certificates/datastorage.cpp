#include "kit/identity/certificates/datastorage.h"

#include <algorithm>
#include <utility>

#include "engine/base/crypto.h"
#include "engine/base/error.h"
#include "engine/device/application.h"
#include "kit/account/ql_account_system.h"
#include "kit/foundation/ciphers/des.h"
#include "kit/foundation/files/ini_file.h"
#include "kit/foundation/files/keychain.h"
#include "kit/foundation/files/keychain_keys.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_interface.h"

namespace BKPublic::Cert {
namespace {

using Cryptography::Des;

const PubLog storageLog("Cert:");
constexpr auto tokenSection = "token";
constexpr std::size_t keyLength = 8;

std::string CertKey() {
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    const std::string account = Engine::ReplaceAll(game->GetDeviceAccount(), "@", "");
    if (account.empty()) storageLog.Info("获取设备账号为空！");  // All such accounts share one certificate.
    return "$" + game->GetGameGate() + "_DIGITAL_CERT_$" + account;
}

std::string GetRandKey() {
    constexpr std::string_view letters = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    return Engine::RandomText(keyLength, letters);
}

Engine::Path TokenFile() { return Engine::Application::PersistentFolder() / "user/cert/token.ini"; }

IniFile LoadTokens() {
    IniFile tokens;
    if (std::filesystem::exists(TokenFile())) tokens.Load(TokenFile());
    return tokens;
}

std::string Encipher(const std::string& text) { return Des::Encrypt(text, Keychain::keys->desktopKey); }

// Empty also for a damaged one.
std::string LoadToken(const std::string& name) {
    const std::string hidden = LoadTokens()[tokenSection][Encipher(name)].GetString();
    try {
        return hidden.empty() ? "" : Des::Decrypt(hidden, Keychain::keys->desktopKey);
    } catch (const Engine::ArgumentError&) {
        return "";
    }
}

// Nobody is kept from playing by a file that can't be written.
void Write(const Engine::Delegate<void()>& write) {
    try {
        write();
    } catch (const Engine::Error& error) {
        storageLog.Error("{0}", error.what());
    }
}

}  // namespace

std::string Datastorage::Stored() const {
    const std::string key = CertKey();
    auto known = s_AccountCert.find(key);
    return known != s_AccountCert.end() ? known->second : Keychain::Keychain::LoadUserData(key);
}

bool Datastorage::SaveCert(Text sCert) {
    if (Stored() == sCert) return false;
    const std::string key = CertKey();
    s_AccountCert[key] = sCert;
    Write([&] { Keychain::Keychain::SaveUserData(key, sCert); });
    return true;
}

std::string Datastorage::LoadCert() const {
    const std::string key = Stored().substr(0, keyLength);
    bool usable = key.size() == keyLength &&
                  std::ranges::all_of(key, [](char letter) { return static_cast<signed char>(letter) > 0; });
    return usable ? key : "";
}

Datastorage::LoginCertKeys Datastorage::GetLoginCertKeys() const {
    const std::string cert = LoadCert();
    if (cert.empty()) return {};
    const std::string sRan = GetRandKey();
    return {sRan, Des::Encrypt(sRan, cert)};
}

void Datastorage::AccountToken(Text sAccount, Text sToken) {
    if (sAccount.empty() || sToken.empty()) return;
    s_AccountToken[sAccount] = sToken;
    Write([&] {
        IniFile tokens = LoadTokens();
        tokens[tokenSection].Set(Encipher(sAccount), Encipher(sToken));
        tokens.Save(TokenFile());
    });
}

std::string Datastorage::GetToken() {
    std::string account = DaDed::QLAccountSystem::GetQuillonAccount();
    const std::string device = PubInterfaceMgr::Instance()->GetPubInterface()->GetDeviceAccount();
    if (account.empty() && !device.empty()) account = LoadToken(device);
    return GetTokenByAcc(account);
}

std::string Datastorage::GetTokenByAcc(Text sAcc) {
    if (sAcc.empty()) return "";
    auto [known, isUnread] = s_AccountToken.try_emplace(sAcc);
    if (isUnread) known->second = LoadToken(sAcc);
    const std::string token = std::exchange(known->second, "");
    Write([&] {
        IniFile tokens = LoadTokens();
        if (tokens[tokenSection].Remove(Encipher(sAcc))) tokens.Save(TokenFile());
    });
    return token;
}

}  // namespace BKPublic::Cert
