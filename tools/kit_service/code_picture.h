#pragma once

#include <string>

namespace Tools {

// The digits as a PNG that a person can read.
std::string CodePicture(const std::string& digits);

}  // namespace Tools
