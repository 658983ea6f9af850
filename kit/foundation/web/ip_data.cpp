#include "kit/foundation/web/ip_data.h"

#include "engine/base/fields.h"
#include "engine/base/settings.h"

namespace BKPublic {
namespace {

std::vector<std::string> Addresses(const Engine::Json& list) {
    std::vector<std::string> addresses;
    if (!list.IsNull()) Engine::ReadValue(list, addresses);
    return addresses;
}

std::vector<std::string> Row(std::string_view setting, int region) {
    const auto& rows = Engine::Settings::Get(setting).Items();
    return region >= 0 && region < std::ssize(rows) ? Addresses(rows[region]) : std::vector<std::string>();
}

}  // namespace

std::vector<std::string> IPData::UpdateConfigHostIPs(int region) {
    return Row("fallback.updateConfig", region);
}
std::vector<std::string> IPData::OpsDownloadHostIPs(int region) {
    return Row("fallback.opsDownload", region);
}
std::vector<std::string> IPData::DownloadHostIPs(int region) { return Row("fallback.download", region); }
std::vector<std::string> IPData::BrandDownloadHostIPs(int region) {
    return Row("fallback.brandDownload", region);
}
std::vector<std::string> IPData::IPLibHostIPs() { return Addresses(Engine::Settings::Get("fallback.ipLib")); }

}  // namespace BKPublic
