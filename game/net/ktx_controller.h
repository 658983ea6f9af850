#pragma once

#include <memory>
#include <string>
#include <utility>

#include "engine/base/delegate.h"
#include "kit/net/ktx_records.h"

// The short way to the gateway that a login takes: get a token, then one relay line after the other.
class KTXController {
public:
    // Puts the packed configuration in place, unless there is one that names gateways.
    static void CopyKTX();

    // Tells one of the two callbacks.
    static void GetToken(int proid, int bsid, int port, const std::string& cid);
    static void GetToken(std::shared_ptr<BKPublic::KTX::KtxParam> param);
    static inline Engine::Delegate<void()> OnToKenSucceedCallback, OnToKenFailedCallback;

    // Of the last request that went well.
    static std::string GetToken() { return sToken; }
    static inline std::string sToken;
    static std::pair<std::string, int> GetIpAndPort();  // Each line once; then "" and 0.

    static void AccessDelay();
    static void GameTerminate();

private:
    static void AccessTokenCB(std::shared_ptr<BKPublic::KTX::KtxInfo> info);

    static inline std::shared_ptr<BKPublic::KTX::KtxInfo> oKtxInfo;
    static inline std::size_t ChoiceTime = 0;
};
