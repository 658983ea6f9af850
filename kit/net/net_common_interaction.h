#pragma once

#include <memory>
#include <string>

#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"

namespace BKPublic::XB::CommonInteraction {

// Takes the server's facts in and keeps them in CommonInteraction and the server's clock.
class NetCommonInteraction : public Singleton<NetCommonInteraction> {
public:
    using RequestClauseVersionHandler =
        Engine::Delegate<void(bool success, int clauseVersion), struct RequestClauseVersionHandlerName>;

    void Init() override;
    void GS2CommonInteraction(std::shared_ptr<NetInterface> netObj);

    // Of several questions only the last callback is told, and once.
    void RequestClauseVersion(RequestClauseVersionHandler callback);
    Engine::Delegate<void(std::string, std::string, std::string)> OnChangePhone;

private:
    void AnswerClauseVersion(bool success, int version);

    RequestClauseVersionHandler requestClauseVersionHandler;
};

}  // namespace BKPublic::XB::CommonInteraction
