#pragma once

#include <string>

namespace BKPublic {

// Opens addresses in the app that they belong to, or else as the system does.
class AppLinks {
public:
    using Text = const std::string&;

    static bool HasFacebook();
    static void OpenWithFacebook(Text url);
    static void OpenWithStore(Text url);
    static void OpenWithApplication(Text url, Text package);

    static std::string StorePage();  // Of this game.
};

}  // namespace BKPublic
