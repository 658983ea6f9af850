#include "kit/identity/real_name/real_name_news.h"

namespace SetUp {

void kit_identity() { BKPublic::Verification::ListenToAccounts(); }

}  // namespace SetUp
