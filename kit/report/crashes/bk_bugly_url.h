#pragma once

#include <string>

namespace BKPublic {

// Where crashes and errors of this game are sent.
class BKBuglyUrl {
public:
    // Empty where the maker has no such address.
    static std::string GetBuglyUrl(bool bConnectToTestServer, bool bCrash);
};

}  // namespace BKPublic
