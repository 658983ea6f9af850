#pragma once

#include <string>

namespace BKPublic::DaDed::Vessel::UI {

// Follows a link in the text of an agreement: "terms" and "privacy" are the edition's pages, "url:" stands
// before any other address. False when it is none of these.
bool OpenLink(const std::string& link);

}  // namespace BKPublic::DaDed::Vessel::UI
