#include "kit/identity/real_name/verification_mgr.h"

namespace BKPublic::Verification {

void VerificationMgr::InitPanel() {}

}  // namespace BKPublic::Verification
