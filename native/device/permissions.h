#pragma once

#include <string>

namespace Java {

enum class PermissionAnswer { Granted, Refused, RefusedForGood };

// What the player allows this app. It lies with the app's data and goes with it.
class Permissions {
public:
    static bool Granted(const std::string& permission);
    static bool MayAskAgain(const std::string& permission);  // Refused before, but not for good.
    // Asks the player, who answers as the device's profile says, unless that is settled already.
    static PermissionAnswer Ask(const std::string& permission);
    // The system's screen where the player can still allow what was refused.
    static void OpenSettings();
};

}  // namespace Java
