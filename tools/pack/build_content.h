#pragma once

#include "engine/base/files.h"

// Packs a content folder as content/README.md describes it. `out` gets:
//
//     package/assets/  what the app package carries: built-in resources, kit packages, first-run packages
//     abs/             the enciphered bundles, as they lie on a device
//     names.txt        which of them is which
void BuildContent(const Engine::Path& content, const Engine::Path& out);
