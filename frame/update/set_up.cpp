#include "frame/update/ab_repairer.h"
#include "frame/update/content_mender.h"
#include "frame/update/review_repairer.h"
#include "frame/update/updater_helper.h"
#include "frame/update/web_request_mgr.h"

namespace SetUp {

void frame_update() {
    using namespace DAvevorizi;
    Engine::ComponentClass::Register<ABRepairer, ContentMender, ReviewRepairer, UpdaterHelper,
                                     WebRequestMgr>();
}

}  // namespace SetUp
