/*
 * Chooses between two jobs by the first argument and leaves the packing itself to BuildContent and
 * MakePatch. A build loads its settings first; a patch reports what it can't carry, is made, and
 * then tells where to publish it. Exceptions end here as one line on stderr and exit code 1, while
 * a wrong call gets the usage and 2.
 */
#include <cstdio>
#include <string>
#include <vector>

#include "engine/base/settings.h"
#include "kit/foundation/files/ini_file.h"
#include "tools/pack/build_content.h"
#include "tools/pack/make_patch.h"

namespace {

constexpr const char* usage =
    "pack build CONTENT OUT SETTINGS.json...  packs a content folder\n"
    "pack patch APP LAST NEW OUT              makes an update to NEW out of packed versions: what the app "
    "in\n"
    "                                         the stores carries, and the last that players got\n";

// Reads the update.ini in the finished patch, so it has to run after MakePatch.
void TellWhereItGoes(const std::string& patch) {
    BKPublic::IniFile update;
    update.Load(patch + "/update.ini");
    auto address = [&](const char* key) { return update["Setting"][key].GetString(); };
    std::printf("Publish %s as the new folder %s, and then its update.ini as %s\n", patch.c_str(),
                address("PatchInfoUrl").c_str(), address("UpdateInfoUrl").c_str());
}

}  // namespace

int main(int count, char** values) {
    std::vector<std::string> arguments(values + 1, values + count);
    std::string command = arguments.empty() ? "" : arguments[0];
    try {
        if (command == "build" && arguments.size() >= 4) {
            for (std::size_t i = 3; i < arguments.size(); ++i) Engine::Settings::Load(arguments[i]);
            BuildContent(arguments[1], arguments[2]);
        } else if (command == "patch" && arguments.size() == 5) {
            // Compares with the app and not with LAST, and prints before MakePatch, so the list
            // appears even when that throws.
            auto left = ChangesOutsidePatches(arguments[1], arguments[3]);
            if (!left.empty()) std::puts("No patch carries these changes; they come with a new app:");
            for (const std::string& name : left) std::printf("    %s\n", name.c_str());
            MakePatch(arguments[1], arguments[2], arguments[3], arguments[4]);
            TellWhereItGoes(arguments[4]);
        } else {
            std::fputs(usage, stderr);
            return 2;
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "pack: %s\n", error.what());
        return 1;
    }
}
