/*
 * Splits the list at newlines and drops what follows the last one.
 */
#include "tools/pack/whole_lines.h"

#include "engine/base/text.h"

std::vector<std::string> WholeLines(const Engine::Path& list) {
    auto lines = Engine::Split(Engine::ReadFile(list).value_or(""), "\n");
    lines.pop_back();
    return lines;
}
