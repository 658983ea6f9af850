#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/delegate.h"
#include "kit/foundation/web/domain.h"

namespace BKPublic::UniqueIdentifier {

using IdentifierReceivedHandler =
    Engine::Delegate<void(bool success, std::string uid), struct IdentifierReceivedHandlerName>;

// The name that the account centre gives to this device. It is asked for once and kept in the key store.
class UniqueIdentifier {
public:
    static void SetDomain(
        std::shared_ptr<DataCenter::Domain::Domain> domain);  // Before anything is asked for.

    static std::string GetDeviceUid();  // As it is kept; empty without one.
    // At once when the device has one; else it is fetched and kept.
    static void GetDeviceUidAsync(const IdentifierReceivedHandler& callback);
    static void GetNewUniqueIdentifierAsync(const IdentifierReceivedHandler& callback);  // Isn't kept.
    static void ClearDeviceUid();

    static bool Validate(const std::string& identifier);
    // What the account centre's answer says; nothing when it can't be deciphered.
    static std::optional<std::string> Read(std::string answer);
};

}  // namespace BKPublic::UniqueIdentifier
