#pragma once

#include "engine/base/files.h"

// Compares two outputs of BuildContent and writes what an update server needs to bring devices with the old
// content to the new: the changed bundles, their list "patch.txt" and the announcement "update.ini".
void MakePatch(const Engine::Path& old, const Engine::Path& fresh, const Engine::Path& out);
