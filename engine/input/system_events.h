#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>

#include "engine/input/input.h"

union SDL_Event;

namespace Engine {

// Takes what the window system tells to where it belongs: keys, pointer and gamepads to the input; the
// window's size, focus and closing to the screen, the world and the application.
class SystemEvents {
public:
    SystemEvents(World& world, Input& input);
    SystemEvents(const SystemEvents&) = delete;
    ~SystemEvents();

    void Read();  // Once before each frame.

private:
    struct Device;
    void AddGamepad(int index);
    void RemoveGamepad(int id);
    Device* Find(int id) const;
    void FollowCaret();
    float AgeOf(const SDL_Event& event);

    World& world_;
    Input& input_;
    std::map<int, std::unique_ptr<Device>> devices_;
    std::optional<Rect> caret_;
    bool closed_ = false;                 // The window, in a frame whose typing still counts.
    std::uint32_t noticed_ = 0;           // When X noticed what SDL tells now.
    std::optional<std::uint32_t> apart_;  // What SDL's clock shows more than that of X.
};

}  // namespace Engine
