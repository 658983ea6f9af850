#include "kit/foundation/web/ip_data.h"

#include "engine/base/settings.h"

namespace BKPublic {
namespace {

using Addresses = std::vector<std::string>;

struct Fallback {
    std::vector<Addresses> updateConfig, opsDownload, download, brandDownload;  // A row for each region.
    Addresses ipLib;

    void Fields(auto& io) {
        io("updateConfig", updateConfig);
        io("opsDownload", opsDownload);
        io("download", download);
        io("brandDownload", brandDownload);
        io("ipLib", ipLib);
    }
};
const Engine::SettingsGroup<Fallback> fallback("fallback");

Addresses Row(const std::vector<Addresses>& rows, int region) {
    return region >= 0 && region < std::ssize(rows) ? rows[static_cast<std::size_t>(region)] : Addresses();
}

}  // namespace

Addresses IPData::UpdateConfigHostIPs(int region) { return Row(fallback->updateConfig, region); }
Addresses IPData::OpsDownloadHostIPs(int region) { return Row(fallback->opsDownload, region); }
Addresses IPData::DownloadHostIPs(int region) { return Row(fallback->download, region); }
Addresses IPData::BrandDownloadHostIPs(int region) { return Row(fallback->brandDownload, region); }
Addresses IPData::IPLibHostIPs() { return fallback->ipLib; }

}  // namespace BKPublic
