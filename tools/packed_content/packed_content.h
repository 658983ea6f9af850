#pragma once

#include "engine/base/files.h"

// The project's own content, packed with the settings that ship. All programs share one folder, which the
// first of them packs. Nobody changes it: who wants other content packs some for himself.
Engine::Path PackedContent();
