#include "tools/game_server/records.h"

#include "engine/base/error.h"

using Engine::Json;

namespace Tools {

Records::Records(const Engine::Path& file) : file_(file) {
    if (file.empty() || !std::filesystem::exists(file)) return;
    auto values = Json::Parse(Engine::ReadFile(file).value_or(""));
    if (!values) throw Engine::Error(file.string() + ": " + values.error());
    values_ = std::move(*values);
}

void Records::Set(const std::string& kind, const std::string& name, Json value) {
    Json things = values_[kind];
    if (value.IsNull())
        things.Remove(name);
    else
        things.Set(name, std::move(value));
    values_.Set(kind, std::move(things));
    if (!file_.empty()) Engine::ReplaceFile(file_, values_.WriteIndented(), Engine::Readers::OwnerOnly);
}

}  // namespace Tools
