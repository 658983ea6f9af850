/*
 * Compares outputs of BuildContent and writes from them the folder for an update server. MakePatch
 * reads both versions' update.ini, makes all its checks and only then writes the bundles, their
 * list and the announcement. ChangesOutsidePatches compares the rest of the app package, by names
 * and bytes, and only reports. Both read the packed folders through MustReadPacked, so an
 * incomplete one ends in an Error.
 */
#include "tools/pack/make_patch.h"

#include <algorithm>

#include "engine/assets/bundle.h"
#include "engine/base/error.h"
#include "frame/packs/bundle_name.h"
#include "kit/foundation/files/ini_file.h"
#include "tools/pack/asset_names.h"

using namespace Engine;

namespace {

const Path carried = "package/assets";  // By the app package.

std::string MustReadPacked(const Path& file) {
    if (auto bytes = ReadFile(file)) return std::move(*bytes);
    throw Error("there is no " + file.string() + ": pack that content again");
}

// What the app package carries beside the bundles that a patch can replace, by name.
std::map<std::string, std::string> CarriedByTheApp(const Path& packed) {
    std::map<std::string, std::string> all;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(packed / carried)) {
        if (!entry.is_regular_file()) continue;
        std::string name = entry.path().lexically_relative(packed / carried).generic_string();
        // The archives hold bundles and update.ini tells of them, so these differ after an
        // ordinary patch, too.
        if (name == "update.ini" || name.ends_with(".zip")) continue;
        bool isPackage = name.starts_with("PubUI/");
        if (!isPackage && name != AssetNames::resources) {
            all["packaged/" + name] = MustReadPacked(entry.path());
            continue;
        }
        // Cuts the six characters of "PubUI/", so "PubUI/com.brasko.baseui" is reported as
        // "kit/com.brasko.baseui".
        std::string folder = isPackage ? "kit/" + name.substr(6) : name;
        FileStream stream(entry.path());
        for (const auto& asset : Bundle::ReadStored(stream))  // A picture is also a sprite.
            all[folder + '/' + asset.name] += asset.className + asset.bytes;
    }
    return all;
}

// Checks against the resources of the app in the stores, not those of the last content, because
// devices keep what their app brought. A line of needed.txt is a bundle, a tab and one need; what
// has no tab is skipped, such as the empty rest behind the last line break.
void RefuseNewNeeds(const Path& app, const Path& fresh) {
    AssetNames known;
    MemoryStream resources(MustReadPacked(app / carried / AssetNames::resources));
    known.Add(AssetNames::resources, resources);
    std::string lines;
    for (const std::string& line : Split(MustReadPacked(fresh / "needed.txt"), "\n")) {
        auto tab = line.find('\t');
        if (tab == line.npos) continue;
        if (std::string need = line.substr(tab + 1); !known.HasResource(need))
            lines += "\nthe bundle " + line.substr(0, tab) + " needs " + need;
    }
    if (!lines.empty()) throw Error("only the new resources have what these need:" + lines);
}

BKPublic::IniFile UpdateFile(const Path& packed) {
    BKPublic::IniFile file;
    file.LoadText(MustReadPacked(packed / carried / "update.ini"));
    return file;
}

}  // namespace

void MakePatch(const Path& app, const Path& last, const Path& fresh, const Path& out) {
    BKPublic::IniFile before = UpdateFile(last), after = UpdateFile(fresh), patch, announcement;
    auto version = [](BKPublic::IniFile& file) { return file["Setting"]["PatchVersion"].ToInt(); };
    auto folder = [](BKPublic::IniFile& file) {
        std::string url = file["Setting"]["PatchInfoUrl"].GetString();
        return url.substr(0, url.find_last_not_of('/') + 1);
    };
    if (version(after) <= version(before))
        throw Error("the new content needs a higher PatchVersion than the last");
    auto isOld = [&](const auto& file) { return before["MD5"][file.first] == file.second; };
    if (std::ranges::all_of(after["MD5"], isOld)) throw Error("no bundle changed, so there is no update");
    RefuseNewNeeds(app, fresh);
    if (auto levels = MustReadPacked(fresh / "left_out.txt"); !levels.empty())
        throw Error("these levels are damaged; save them in the level editor and pack again:" + levels);

    // Every bundle goes out, also the unchanged ones, because a device may come from content older
    // than the last.
    for (const auto& [name, digest] : after["MD5"])
        ReplaceFile(out / name, MustReadPacked(fresh / "abs" / name));
    patch["Setting"].Set("PatchVersion", version(after));
    patch["MD5"] = after["MD5"];
    patch["SIZE"] = after["SIZE"];
    patch.Save(out / "patch.txt");
    // Only the settings are announced; digests and sizes are in patch.txt.
    announcement["Setting"] = after["Setting"];
    // Players are still fetching from the last one's folder, and caches know its list.
    if (std::string url = folder(after); url == folder(before))
        announcement["Setting"].Set("PatchInfoUrl", url + '/' + std::to_string(version(after)));
    announcement.Save(out / "update.ini");
}

// The app's version comes first, then what is new or different, then what was removed, each part
// in the order of names.
std::vector<std::string> ChangesOutsidePatches(const Path& app, const Path& fresh) {
    auto before = CarriedByTheApp(app), after = CarriedByTheApp(fresh);
    std::vector<std::string> changes;
    auto version = [](const Path& packed) { return UpdateFile(packed)["Setting"]["AppVersion"].GetString(); };
    if (version(fresh) != version(app))
        changes.push_back("AppVersion " + version(fresh) +
                          ": nobody can play until the stores have that app");
    for (const auto& [name, bytes] : after)
        if (auto known = before.find(name); known == before.end() || known->second != bytes)
            changes.push_back(name);
    for (const auto& [name, bytes] : before)
        if (!after.contains(name)) changes.push_back(name + " (removed)");
    return changes;
}
