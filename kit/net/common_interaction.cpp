/*
 * Turns the type that the server tells into an environment: a domain object, its dotted type name
 * and three flags. SetCIPType and GetAutoDomain both go through Choose, which sets the flags as
 * well as making the domain.
 */
#include "kit/net/common_interaction.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/type_name.h"
#include "kit/foundation/pub_interface.h"

namespace BKPublic::XB::CommonInteraction {
using namespace DataCenter::Domain;

template <class T>
CommonInteraction::Environment CommonInteraction::Make() {
    return {std::make_shared<T>(), Engine::ReplaceAll(std::string(Engine::FullTypeName<T>()), "::", ".")};
}

CommonInteraction::Environment CommonInteraction::Choose(const std::string& type) {
    static constexpr struct {
        std::string_view type;
        bool inner, outTest, audit;
        Environment (*make)();
    } environments[] = {
        {"PUB", false, false, false, Make<Product_CN_Mainland>},
        {"TW", false, false, false, Make<Product_TW>},
        {"INNER", true, false, false, Make<InternalDevelop_CN>},
        {"TEST", false, true, false, Make<ExternalDevelop_CN>},
        {"HWTEST_NEW", false, true, false, Make<ExternalDevelop_TW>},
        {"SHENHE_IOS", false, true, false, Make<IOSReview>},
        {"SHENHE_NEW", false, false, true, Make<ExternalReview_CN>},
        {"SHENHE", false, false, true, Make<ExternalReview_CN>},
        {"HKSHENHE", false, false, true, Make<ExternalReview_CN>},
        {"_", false, false, false, Make<InternalDevelop_CN>},
    };
    auto* chosen = std::ranges::find(environments, type, [](const auto& row) { return row.type; });
    // An unknown type is no error: the flags keep their last values and the domain falls back to
    // InternalDevelop_CN.
    bool known = chosen != std::end(environments);
    if (known) {
        m_bIsIntService = chosen->inner;
        m_bIsOutTest = chosen->outTest;
        m_bIsAudit = chosen->audit;
    }
    // ReSetAuditVersion goes back to this value. For an unknown type it is the present flag, even
    // one from SetAuditVersion.
    m_bTempIsAudit = m_bIsAudit;
    Engine::Log::Info("IP type is " + type);
    // The overseas variant changes only the domain; the flags stay those of the "INNER" row.
    if (type == "INNER" && PubInterfaceMgr::Instance()->GetPubInterface()->IsOverseas())
        return Make<InternalDevelop_TW>();
    return known ? chosen->make() : Make<InternalDevelop_CN>();
}

void CommonInteraction::SetCIPType(const std::string& type) {
    m_sCIPType = type;
    // Runs even when no callback is bound, since the flags must follow the type.
    auto [domain, name] = Choose(type);
    if (!AutoSetDomainCB) return;
    Engine::Log::Info("Autoset Domain is " + name);
    AutoSetDomainCB(domain);
}

// False outside the inner network, whatever the type. Inside it, the empty type before SetCIPType
// gives true as well.
bool CommonInteraction::IsNotAllowInner() const {
    if (!PubInterfaceMgr::Instance()->GetPubInterface()->IsInnerNet()) return false;
    Engine::Log::Info("当前网段类型: " + m_sCIPType);
    return m_sCIPType != "INNER";
}

}  // namespace BKPublic::XB::CommonInteraction
