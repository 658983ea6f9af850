#pragma once

#include <string>
#include <vector>

#include "engine/base/files.h"

// Writes what an update server needs to bring every device to the new content, whatever it has: all bundles,
// their list "patch.txt" and the announcement "update.ini". Each device fetches what it lacks. Unless the
// content has another "PatchInfoUrl" than the last, the announcement names a folder of this version there.
//
// `app` is what the app in the stores carries, `last` the newest content that players have. All are outputs
// of BuildContent. Refuses a bundle that needs resources which that app doesn't have, and content from which
// a damaged level was left out.
void MakePatch(const Engine::Path& app, const Engine::Path& last, const Engine::Path& fresh,
               const Engine::Path& out);

// What only a new app brings, for it lies in its package: "resources/Parts/Button".
std::vector<std::string> ChangesOutsidePatches(const Engine::Path& app, const Engine::Path& fresh);
