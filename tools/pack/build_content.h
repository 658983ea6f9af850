#pragma once

#include "engine/base/files.h"

// Packs a content folder as content/README.md describes it. `out` gets:
//
//     package/assets/  what the app package carries: built-in resources, kit packages, first-run packages
//     abs/             the enciphered bundles, as they lie on a device
//     names.txt        which of them is which
//     needed.txt       what each of them needs of the built-in resources
//
// What is in `out` already and would become the same stays as it is; everything else there goes.
//
// What the game couldn't read or find is refused: one Error names it all, with files and lines.
void BuildContent(const Engine::Path& content, const Engine::Path& out);
