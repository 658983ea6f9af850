#pragma once

#include <string>

#include "engine/base/settings.h"
#include "frame/base/mono_singleton.h"

namespace DAvevorizi {

struct LocationService {
    std::string host, token;

    void Fields(auto& io) {
        io("host", host);
        io("token", token);
    }
};
extern const Engine::SettingsGroup<LocationService> locationService;

// Finds out from which region the device connects, and remembers the answer for later launches.
class IPLocator : public MonoSingleton<IPLocator> {
public:
    // NONE: no usable answer. NET_ERROR: no answer at all. Both are asked for again.
    enum class Result { NONE, MAINLAND, TAIWAN, NET_ERROR, HONGKONG };
    using Finished = Engine::Delegate<void(Result), struct FinishedName>;

    // Drops a lookup that still runs, together with its callback.
    void RequestIPLocation(Finished onFinish);
    int GetLocationCodeFromCache() const;

    void OnStart() override;

private:
    Engine::Routine Look();  // One lookup, with all its attempts.
    void OnFinish(Result ret);

    Finished _onFinish;
    int _retryTimes = 0;
};

}  // namespace DAvevorizi
