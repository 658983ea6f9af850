#pragma once

#include <compare>
#include <string>

namespace DAvevorizi {

// By the numbers of "1.2", "1.2.3" or "1.2.3.4", from the left. A missing number is lower than any, so "1.2"
// is older than "1.2.0". A text that is no version is logged and older than all.
std::strong_ordering CompareAppVersions(const std::string& a, const std::string& b);

}  // namespace DAvevorizi
