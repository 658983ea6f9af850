#pragma once

#include "kit/foundation/singleton.h"
#include "kit/net/feature_messages.h"
#include "kit/net/send_public.h"

namespace BKPublic::XB::PushService {

// Tells the server where to send notices for this device. Once it exists, the holder of the push token sends
// through it.
class NetXBPushToken : public Singleton<NetXBPushToken> {
public:
    void SendToken(const std::string& token, const std::string& lang) {
        SendPublic(C2GS::UpdatePushToken{token, lang});
    }

    // The message's numbers, for scripts.
    static inline int C2GS_GAME_PUBLIC = 209, C2GS_NSCENTER = 25, C2GSUpdateToken = 1;
};

}  // namespace BKPublic::XB::PushService
