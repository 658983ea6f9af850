#pragma once

#include <string>
#include <vector>

namespace BKPublic::WordsCheck {

inline constexpr auto shieldPackage = "com.brasko.shield";  // Lists of characters, words that stay.
inline constexpr auto dictionaryPackage = "com.brasko.textcheckdata";

// Of a packaged text: without byte-order marks, wherever they stand.
std::vector<std::string> PackageLines(const std::string& package, const std::string& file);

}  // namespace BKPublic::WordsCheck
