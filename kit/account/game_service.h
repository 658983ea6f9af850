#pragma once

#include "native/bridge/java.h"

// What one phone maker's store wants to know of the game.
class GameService {
public:
    // That it was launched.
    static void LaunchGame() {
        Java::CallStatic("com.brasko.hms.GameService.GameLaunching", "Init", Java::CurrentActivity());
    }
};
