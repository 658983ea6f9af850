#include "engine/device/preferences.h"

#include <cmath>
#include <unordered_map>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/application.h"

namespace Engine {
namespace {

struct Store {
    Path file;
    std::unordered_map<std::string, Json> values;
    bool changed = false, failed = false;

    void Read() {
        values.clear();
        changed = false;
        for (const Path& saved : {file, SpareOf(file)}) {
            auto text = ReadFile(saved);
            if (!text) continue;
            auto json = Json::Parse(*text);
            if (json && json->IsObject()) {
                values.insert(json->Members().begin(), json->Members().end());
                changed = saved != file;
                return;
            }
            Log::Warning("the preferences are damaged: " + saved.string());
            SetAside(saved);
        }
    }
};

// The values of the device whose storage is in use now.
Store& Current() {
    static Store store;
    Path file = Application::PersistentFolder().parent_path() / "preferences.json";
    if (file != store.file) {
        store.file = file;
        store.Read();
    }
    return store;
}

const Json& Get(std::string_view key) {
    static const Json none;
    const auto& values = Current().values;
    auto found = values.find(std::string(key));
    return found == values.end() ? none : found->second;
}

void Set(std::string_view key, Json value) {
    Store& store = Current();
    store.values.insert_or_assign(std::string(key), std::move(value));
    store.changed = true;
}

}  // namespace

bool Preferences::Has(std::string_view key) { return !Get(key).IsNull(); }
int Preferences::GetInt(std::string_view key, int fallback) {
    const Json& value = Get(key);
    return value.IsInteger() ? static_cast<int>(value.ToInteger()) : fallback;
}
float Preferences::GetFloat(std::string_view key, float fallback) {
    return static_cast<float>(Get(key).ToNumber(fallback));
}
std::string Preferences::GetText(std::string_view key, std::string_view fallback) {
    return Get(key).ToText(fallback);
}

void Preferences::SetInt(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) {
    if (!std::isfinite(value)) throw ArgumentError("a preference can't be a number that is infinite or none");
    Set(key, value);
}
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, value); }

void Preferences::Delete(std::string_view key) {
    Store& store = Current();
    if (store.values.erase(std::string(key))) store.changed = true;
}
void Preferences::DeleteAll() {
    Store& store = Current();
    store.changed |= !store.values.empty();
    store.values.clear();
}

void Preferences::Save() {
    Store& store = Current();
    if (!store.changed) return;
    try {
        ReplaceFile(store.file, Json(Json::Object(store.values.begin(), store.values.end())).WriteIndented());
        KeepSpare(store.file);
        store.changed = store.failed = false;
    } catch (const std::exception& error) {  // Often a full disk. The next call tries again.
        if (!std::exchange(store.failed, true)) Log::Exception(error);
    }
}

}  // namespace Engine
