/*
 * Loads the lines of a packaged text and rewrites only those that hold U+FEFF, since a mark left
 * in a word would keep it from matching.
 */
#include "kit/wordscheck/package_lines.h"

#include "engine/base/text.h"
#include "kit/foundation/files/pub_ab_manager.h"

namespace BKPublic::WordsCheck {

std::vector<std::string> PackageLines(const std::string& package, const std::string& file) {
    auto lines = PubABManager::LoadTxtAllLines(package, file);
    for (std::string& line : lines)
        if (line.contains("\uFEFF")) line = Engine::ReplaceAll(line, "\uFEFF", "");
    return lines;
}

}  // namespace BKPublic::WordsCheck
