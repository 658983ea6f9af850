#pragma once

#include "tools/http_server/http_server.h"

namespace Tools {

// Pictures for the customer service come to the account centre.
HttpAnswer TakeUploads(const HttpCall& call);

}  // namespace Tools
