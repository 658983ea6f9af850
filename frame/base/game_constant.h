#pragma once

#include <string>

#include "engine/base/asset.h"

namespace DAvevorizi {

// Where the players of a build pay.
enum class EPayChannel {
    IAPNone = 0,
    IAPApple = 1,
    IAPAli = 2,
    IAPSZF = 3,
    IAPUNION = 4,
    IAPGoogle = 5,
    IAPMyCard = 7,
    IAPWX = 8,
    IAPHuaWei = 10
};

// What sets this build apart from others, from the built-in resource "GameConstant".
class GameConstant : public Engine::Asset {
public:
    static Engine::Ref<GameConstant> Instance();  // Nothing when the build has none.
    static EPayChannel PayChannel();              // IAPNone then.
    static void RegisterAsset();                  // Lets bundles hold it.

    int payChannel = 0;
    bool isSandBoxMode = false;  // Purchases go to the store's test environment.
    std::string DefaultLanguageCode;

    void Fields(auto& io) {
        io("payChannel", payChannel);
        io("isSandBoxMode", isSandBoxMode);
        io("DefaultLanguageCode", DefaultLanguageCode);
    }

private:
    static inline Engine::Ref<GameConstant> instance_;
};

}  // namespace DAvevorizi
