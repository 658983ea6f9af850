/*
 * Reads each version text into a list of numbers and leaves the order to the lists' own
 * comparison.
 */
#include "frame/update/app_version.h"

#include <algorithm>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/text.h"

namespace DAvevorizi {
namespace {

// Empty for a text that is no version.
std::vector<int> Numbers(const std::string& version) {
    if (version.empty()) return {};  // Before the first installation.
    std::vector<int> numbers;
    // A part that is no number becomes -1: "1.x.3" gives 1, -1, 3, which the minimum below turns
    // down.
    for (const std::string& part : Engine::Split(version, "."))
        numbers.push_back(Engine::ParseNumber<int>(part).value_or(-1));
    if (numbers.size() >= 2 && numbers.size() <= 4 && std::ranges::min(numbers) >= 0) return numbers;
    Engine::Log::Warning("\"" + version + "\" is no version");
    return {};
}

}  // namespace

std::strong_ordering CompareAppVersions(const std::string& a, const std::string& b) {
    // Here "1.10" is newer than "1.9", because 10 meets 9 as a number.
    return Numbers(a) <=> Numbers(b);
}

}  // namespace DAvevorizi
