#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/files.h"

// The texts that one language has and another lacks, a line each: players would read their keys. `files` are
// those of a content folder, whose folder MultiLanguage has a JSON object for each language.
std::vector<std::string> MissingTexts(const std::map<std::string, Engine::Path>& files);
