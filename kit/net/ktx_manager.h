#pragma once

#include <mutex>
#include <optional>

#include "engine/scene/component.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/net/ktx_records.h"

namespace BKPublic::KTX {

// Takes the gateway library's answers over from its threads and hands them to the game. It also remembers the
// fastest line of the last speed test, which the next token then brings instead of the gateway's lines.
class KTXManager : public Engine::Component {
public:
    using AccessTokenHandler = Engine::Delegate<void(std::shared_ptr<KtxInfo>)>;
    using AccessDelayHandler =
        Engine::Delegate<void(std::shared_ptr<KtxDelayInfo>)>;  // None: the test failed.
    using SwitchChannelDataHandler = Engine::Delegate<void(std::shared_ptr<KtxSwitchChannelInfo>)>;

    void BindAccessTokenCB(AccessTokenHandler cb) { AccessTokenCB = std::move(cb); }
    void BindAccessDelayCB(AccessDelayHandler cb) { AccessDelayCB = std::move(cb); }
    void BindSwitchChannelDataCB(SwitchChannelDataHandler cb) { SwitchChannelDataCB = std::move(cb); }

    // From any thread. Of two texts that came before a frame only the later one counts.
    static void SetTokenData(std::string text) { Leave(TokenData, std::move(text)); }
    static void SetDelayData(std::string text) { Leave(DelayData, std::move(text)); }
    static void SetSwitchChannelData(std::string text) { Leave(SwitchChannelData, std::move(text)); }

    // Each reads one text of its kind and tells the handler.
    void GetAccessTokenCB(const std::string& data);        // "type|result|reply"
    void GetAccessDelayCB(const std::string& data);        // The reply.
    void GetSwitchChannelDataCB(const std::string& data);  // "address|UDP port|TCP port|delay|own delay"

    // Paths are relative to the app's own folder. A saved line counts for a day.
    void SaveKtxInfo(const std::string& path, const KtxDelayInfo& info) const;
    std::optional<std::vector<KtxServerInfo>> LoadFromFile(const std::string& path) const;
    void DelKtxInfoFile(const std::string& path) const;

    void OnCreated() override;
    void OnFrame(float) override;

private:
    static void Leave(std::string& slot, std::string text) {
        std::lock_guard guard(lock);
        slot = std::move(text);
    }
    static std::string Take(std::string& slot) {
        std::lock_guard guard(lock);
        return std::exchange(slot, {});
    }
    KtxInfo ReadToken(const std::string& reply) const;

    static inline std::mutex lock;
    static inline std::string TokenData, DelayData, SwitchChannelData;

    PubLog m_Logger{"ktxproxy"};
    AccessTokenHandler AccessTokenCB;
    AccessDelayHandler AccessDelayCB;
    SwitchChannelDataHandler SwitchChannelDataCB;
};

}  // namespace BKPublic::KTX
