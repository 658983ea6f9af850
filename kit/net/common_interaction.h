#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/delegate.h"
#include "kit/foundation/singleton.h"
#include "kit/foundation/web/domain.h"

namespace BKPublic::XB::CommonInteraction {

// What the game server told after the login, for all kit modules.
class CommonInteraction : public Singleton<CommonInteraction> {
public:
    using Domain = DataCenter::Domain::Domain;

    int GetServerTime() const { return m_iServerTime; }
    void SetServerTime(int t) { m_iServerTime = t; }
    int GetAccountID() const { return m_iAccountID; }
    void SetAccountID(int id) { m_iAccountID = id; }

    // Which account centre the server belongs to: "PUB", "TW", "INNER" and so on. It chooses the environment.
    const std::string& GetCIPType() const { return m_sCIPType; }
    void SetCIPType(const std::string& type);
    // The account centre for such a server, or for the present one.
    std::shared_ptr<Domain> GetAutoDomain(const std::optional<std::string>& type = std::nullopt) {
        return Choose(type.value_or(m_sCIPType)).domain;
    }
    void SetAutoSetDomainCB(Engine::Delegate<void(std::shared_ptr<Domain>)> cb) {
        AutoSetDomainCB = std::move(cb);
    }

    bool IsInnerNet() const { return m_bIsIntService; }
    bool IsOutTest() const { return m_bIsOutTest; }
    bool IsAuditVersion() const { return m_bIsAudit; }
    void SetAuditVersion(bool b) { m_bIsAudit = b; }
    void ReSetAuditVersion() { m_bIsAudit = m_bTempIsAudit; }  // As the environment chose it.

    // A game of the inner network is connected to a server outside of it.
    bool IsNotAllowInner() const;

private:
    struct Environment {
        std::shared_ptr<Domain> domain;
        std::string name;  // "BKPublic.DataCenter.Domain.Product_TW"
    };
    template <class T>
    static Environment Make();
    Environment Choose(const std::string& type);

    int m_iServerTime = 0, m_iAccountID = 0;
    std::string m_sCIPType;
    bool m_bIsIntService = false, m_bIsOutTest = false, m_bIsAudit = false, m_bTempIsAudit = false;
    Engine::Delegate<void(std::shared_ptr<Domain>)> AutoSetDomainCB;
};

}  // namespace BKPublic::XB::CommonInteraction
