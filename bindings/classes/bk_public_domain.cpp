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
    module.Class<InternalDevelop_CN, Domain>("InternalDevelop_CN").New();
    module.Class<ExternalDevelop_CN, Domain>("ExternalDevelop_CN").New();
    module.Class<InternalDevelop_TW, Domain>("InternalDevelop_TW").New();
    module.Class<ExternalDevelop_TW, Domain>("ExternalDevelop_TW").New();
    module.Class<IOSReview, Domain>("IOSReview").New();
    module.Class<Product_TW, Domain>("Product_TW").New();
    module.Class<Product_CN_Mainland, Domain>("Product_CN_Mainland").New();
}

}  // namespace Bindings::Classes
