#include "engine/base/settings.h"

#include "engine/base/error.h"

namespace Engine {
namespace {

Json values;

void Merge(Json& into, const Json& from) {
    for (const auto& [name, value] : from.Members()) {
        Json merged = into[name];
        if (merged.IsObject() && value.IsObject())
            Merge(merged, value);
        else
            merged = value;
        into.Set(name, std::move(merged));
    }
}

}  // namespace

void Settings::Load(const Path& file) {
    auto text = ReadFile(file);
    if (!text) throw Error("can't read the settings " + file.string());
    auto json = Json::Parse(*text);
    if (!json) throw Error(file.string() + ": " + json.error());
    Merge(values, *json);
}

void Settings::Set(std::string_view name, Json value) {
    while (!name.empty()) {
        auto dot = name.rfind('.');
        value = Json::Object{{std::string(name.substr(dot + 1)), std::move(value)}};
        name = dot == name.npos ? "" : name.substr(0, dot);
    }
    Merge(values, value);
}

void Settings::Clear() { values = {}; }

const Json& Settings::Get(std::string_view name) {
    const Json* value = &values;
    while (value && !name.empty()) {
        auto dot = name.find('.');
        value = value->Find(name.substr(0, dot));
        name = dot == name.npos ? "" : name.substr(dot + 1);
    }
    static const Json none;
    return value ? *value : none;
}

const std::string& Settings::Text(std::string_view name) {
    const Json& value = Get(name);
    if (!value.IsText()) throw Error("the setting " + std::string(name) + " is missing");
    return value.ToText();
}

}  // namespace Engine
