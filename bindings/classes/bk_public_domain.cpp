#include "bindings/modules.h"
#include "kit/foundation/web/domain.h"

namespace Bindings::Classes {

using namespace BKPublic;

void bk_public_domain(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.DataCenter.Domain");
    using namespace DataCenter::Domain;
    module.Class<Domain>("Domain")
        .ReadOnly<&Domain::Urls>("Urls")
        .ReadOnly<&Domain::BackupUrls>("BackupUrls");
    module.Class<InternalDevelop_CN, Domain>("InternalDevelop_CN")
        .New()
        .ReadOnly<&InternalDevelop_CN::Urls>("Urls")
        .ReadOnly<&InternalDevelop_CN::BackupUrls>("BackupUrls");
    module.Class<ExternalDevelop_CN, Domain>("ExternalDevelop_CN")
        .New()
        .ReadOnly<&ExternalDevelop_CN::Urls>("Urls")
        .ReadOnly<&ExternalDevelop_CN::BackupUrls>("BackupUrls");
    module.Class<InternalDevelop_TW, Domain>("InternalDevelop_TW")
        .New()
        .ReadOnly<&InternalDevelop_TW::Urls>("Urls")
        .ReadOnly<&InternalDevelop_TW::BackupUrls>("BackupUrls");
    module.Class<ExternalDevelop_TW, Domain>("ExternalDevelop_TW")
        .New()
        .ReadOnly<&ExternalDevelop_TW::Urls>("Urls")
        .ReadOnly<&ExternalDevelop_TW::BackupUrls>("BackupUrls");
    module.Class<IOSReview, Domain>("IOSReview")
        .New()
        .ReadOnly<&IOSReview::Urls>("Urls")
        .ReadOnly<&IOSReview::BackupUrls>("BackupUrls");
    module.Class<Product_TW, Domain>("Product_TW")
        .New()
        .ReadOnly<&Product_TW::Urls>("Urls")
        .ReadOnly<&Product_TW::BackupUrls>("BackupUrls");
    module.Class<Product_CN_Mainland, Domain>("Product_CN_Mainland")
        .New()
        .ReadOnly<&Product_CN_Mainland::Urls>("Urls")
        .ReadOnly<&Product_CN_Mainland::BackupUrls>("BackupUrls");
}

}  // namespace Bindings::Classes
