#pragma once

#include <string>

#include "engine/base/files.h"
#include "engine/base/json.h"

namespace Tools {

// What a server still knows after a restart: a JSON object for each kind of thing, by name. It lies in one
// file, which is whole at any time and up to date when Set returns. Without a file it lasts as long as the
// server.
class Records {
public:
    explicit Records(const Engine::Path& file = {});

    const Engine::Json& All(const std::string& kind) const { return values_[kind]; }
    const Engine::Json& Get(const std::string& kind, const std::string& name) const {
        return values_[kind][name];
    }
    void Set(const std::string& kind, const std::string& name, Engine::Json value);  // Null takes it away.

private:
    Engine::Path file_;
    Engine::Json values_;
};

}  // namespace Tools
