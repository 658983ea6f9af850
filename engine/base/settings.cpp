/*
 * Keeps one merged tree of JSON values and a table of readers, each of which fills one field of a
 * registered record. Loading a file or setting a single value merges it into the tree, then runs
 * the readers it touches, so the records follow at once. Unknown and missing names pass at that
 * time and come out only in the check, which belongs after the last load. Clearing empties the
 * tree but keeps the readers, as they register once.
 */
#include "engine/base/settings.h"

#include <map>
#include <ranges>
#include <set>
#include <vector>

#include "engine/base/text.h"

namespace Engine {
namespace {

struct LoadedFile {
    std::string name;
    Json values;
};

// Groups are global objects and register before main() begins.
struct Loaded {
    // Two groups may want the same name, and each reader fills its own field. FindUnknown needs
    // the keys in order.
    std::multimap<std::string, Detail::Setting> known;
    std::vector<LoadedFile> files;
    std::string first;  // Where the settings should be.
    Json values;
};
Loaded& All() {
    static Loaded all;
    return all;
}

Json Find(const Json& in, const std::string& name) {
    const Json* value = &in;
    for (const auto& part : Split(name, "."))
        if (value) value = value->Find(part);
    return value ? *value : Json();
}

// Only two objects are merged; a list or a plain value replaces what was there, so ["bun"] over
// ["rye", "oat"] leaves one entry.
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

void Read(const std::string& name, const Detail::Setting& setting) {
    try {
        setting.read(Find(All().values, name));
    } catch (const FieldError& error) {
        throw error.Inside(name);
    }
}

// Leaves alone what didn't change: other threads may be reading it.
void Change(const Json& values) {
    Merge(All().values, values);
    for (const auto& [name, setting] : All().known)
        if (!Find(values, name).IsNull()) Read(name, setting);
}

void FindUnknown(const std::string& name, const Json& value, std::vector<std::string>& faults) {
    const auto& known = All().known;
    if (known.contains(name)) return;
    // The keys are sorted, so the first one from "bakery.oven." on tells whether any lies below
    // that name. Without the dot, "bakery.ov" would pass as a beginning of "bakery.oven.heat".
    auto next = known.lower_bound(name + '.');
    if (next == known.end() || !next->first.starts_with(name + '.'))
        faults.push_back("there is no setting " + name);
    else if (!value.IsObject())
        faults.push_back("the setting " + name + " is no group");
    else
        for (const auto& [member, inner] : value.Members()) FindUnknown(name + '.' + member, inner, faults);
}

void LoadFile(const Path& file) {
    auto text = ReadFile(file);
    if (!text) throw Error("can't read the settings " + file.string());
    auto json = Json::Parse(*text);
    if (!json) throw Error(file.string() + ": " + json.error());
    try {
        Change(*json);
    } catch (const FieldError& error) {
        throw Error(file.string() + ": " + error.what());
    }
    All().files.push_back({file.string(), std::move(*json)});
}

}  // namespace

void Settings::Load(const Path& path) {
    if (All().first.empty()) All().first = path.string();
    if (!std::filesystem::is_directory(path)) return LoadFile(path);
    // A folder is listed in no fixed order; the set sorts it, so that 2.json goes over 1.json. As
    // text, 10.json comes before 2.json.
    std::set<Path> files;
    for (const auto& entry : std::filesystem::directory_iterator(path))
        if (entry.path().extension() == ".json") files.insert(entry.path());
    for (const Path& file : files) LoadFile(file);
}

void Settings::Set(std::string_view name, const Json& value) {
    Json values = value;
    // Wraps from the inside out: "device.language" becomes {language: value}, then {device:
    // {language: value}}.
    for (const auto& part : std::views::reverse(Split(name, ".")))
        values = Json::Object{{part, std::move(values)}};
    Change(values);
}

void Settings::Clear() {
    All().values = {};
    All().files.clear();
    All().first.clear();
    // A null makes each reader put back the value its field had at registration.
    for (const auto& [name, setting] : All().known) setting.read({});
}

void Settings::Check() {
    std::vector<std::string> faults;
    for (const auto& [file, values] : All().files) {
        std::vector<std::string> unknown;
        for (const auto& [group, value] : values.Members()) FindUnknown(group, value, unknown);
        for (const auto& fault : unknown) faults.push_back(file + ": " + fault);
    }
    // Judged on the merged tree, for one file may tell what another leaves out.
    for (const auto& [name, setting] : All().known)
        if (!setting.mayMiss && Find(All().values, name).IsNull())
            faults.push_back(All().first + ": the setting " + name + " is missing");
    if (!faults.empty()) throw Error(Join(faults, "\n"));
}

void Detail::AddSetting(const std::string& name, Setting setting) {
    All().known.emplace(name, std::move(setting));
}

}  // namespace Engine
