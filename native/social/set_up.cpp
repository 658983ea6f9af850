/*
 * Passes the set-up of the social part on to Notifications.
 */
#include "native/social/notifications.h"

namespace SetUp {

void native_social() { Notifications::Register(); }

}  // namespace SetUp
