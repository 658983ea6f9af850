#pragma once

#include <string>
#include <vector>

#include "engine/base/json.h"
#include "tools/http_server/http_server.h"

namespace Tools {

// What the service at that address, "127.0.0.1:41234", answers to a form; null without an answer. It waits
// for it.
Engine::Json PostForm(const std::string& address, const std::string& path,
                      const std::vector<FormField>& form);

}  // namespace Tools
