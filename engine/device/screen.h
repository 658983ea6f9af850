#pragma once

namespace Engine {

// The picture's size in pixels and how fine they are. It begins as "device.screen" says and follows the
// window.
class Screen {
public:
    static int Width();
    static int Height();
    static void SetSize(int width, int height);
    static float Density();  // In pixels per inch; 0 when the device doesn't know.

    // Seconds until the screen goes dark, or one of these.
    static constexpr int neverSleep = -1, sleepAsTheSystemSays = -2;
    static inline int sleepTimeout = sleepAsTheSystemSays;
};

}  // namespace Engine
