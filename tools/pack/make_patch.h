#pragma once

#include <string>
#include <vector>

#include "engine/base/files.h"

// Compares two outputs of BuildContent and writes what an update server needs to bring devices with the old
// content to the new: the changed bundles, their list "patch.txt" and the announcement "update.ini".
//
// Refuses a bundle that needs what only the new resources have, for devices keep those of their app.
void MakePatch(const Engine::Path& old, const Engine::Path& fresh, const Engine::Path& out);

// What else changed: "resources/Parts/Button". It lies in the app package.
std::vector<std::string> ChangesOutsidePatches(const Engine::Path& old, const Engine::Path& fresh);
