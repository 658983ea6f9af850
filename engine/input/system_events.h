#pragma once

#include <map>
#include <memory>

#include "engine/input/input.h"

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

    World& world_;
    Input& input_;
    std::map<int, std::unique_ptr<Device>> devices_;
};

}  // namespace Engine
