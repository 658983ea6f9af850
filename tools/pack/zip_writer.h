#pragma once

#include <map>
#include <string>

#include "engine/base/files.h"

// Writes an archive of files by their names in it. The same files give the same bytes.
void WriteZip(const Engine::Path& archive, const std::map<std::string, Engine::Path>& files);
