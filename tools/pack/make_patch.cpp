#include "tools/pack/make_patch.h"

#include "engine/base/error.h"
#include "kit/foundation/files/ini_file.h"

using namespace Engine;

void MakePatch(const Path& old, const Path& fresh, const Path& out) {
    constexpr const char* updateFile = "package/assets/update.ini";
    BKPublic::IniFile before, after, patch, announcement;
    before.Load(old / updateFile);
    after.Load(fresh / updateFile);
    auto version = [](BKPublic::IniFile& file) { return file["Setting"]["PatchVersion"].ToInt(); };
    if (version(after) <= version(before))
        throw Error("the new content needs a higher PatchVersion than the old");

    patch.SaveEmptySections = true;  // A list without any would be taken for half a file.
    patch["MD5"], patch["SIZE"];
    for (const auto& [name, digest] : after["MD5"]) {
        if (before["MD5"][name] == digest) continue;
        patch["MD5"].Set(name, digest);
        patch["SIZE"].Set(name, after["SIZE"][name]);
        ReplaceFile(out / name, ReadFile(fresh / "abs" / name).value());
    }
    patch.Save(out / "patch.txt");
    announcement["Setting"] = after["Setting"];
    announcement.Save(out / "update.ini");
}
