#pragma once

#include <string>
#include <string_view>

#include "kit/foundation/singleton.h"

namespace BKPublic {

class DealWithUrls : public Singleton<DealWithUrls> {
public:
    // One character for each %XX and back, as codes up to 255; no UTF-8. Quote throws for a larger code.
    std::string Quote(std::string_view s) const;
    std::string UnQuote(std::string_view s) const;
    // Escapes the UTF-8 bytes of what may not stand in an address.
    std::string UrlEncode(std::string_view url) const;
};

}  // namespace BKPublic
