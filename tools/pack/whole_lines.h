#pragma once

#include <string>
#include <vector>

#include "engine/base/files.h"

// The lines of a list that an earlier build wrote; none when there is no list. Where it was cut short, it
// ends in half a line, which doesn't count.
std::vector<std::string> WholeLines(const Engine::Path& list);
