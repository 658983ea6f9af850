/*
 * Sorts the device's reachability into any network at all and the carrier's; neither answer tells
 * whether a server can be reached.
 */
#pragma once

#include "engine/device/application.h"

namespace DAvevorizi {

class NetworkChecker {
public:
    static bool CheckConnection() { return Engine::Application::Network() != Engine::Reachability::None; }
    static bool CheckViaCarrierData() {
        return Engine::Application::Network() == Engine::Reachability::Carrier;
    }
};

}  // namespace DAvevorizi
