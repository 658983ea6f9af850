#include "kit/social/customer_service/net_customer_service.h"

namespace SetUp {

// The server may ask for the log files at any time.
void kit_social() { BKPublic::Customer::NetCustomerService::CreateInstance(); }

}  // namespace SetUp
