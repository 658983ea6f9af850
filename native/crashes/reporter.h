#pragma once

#include <string>

#include "engine/base/files.h"

// Stands in for the phone's crash reporter. Each crash and each error leaves a record in the folder "crashes"
// of the phone, and goes to the maker's collectors when a later run asks for it.
namespace Crashes {

void Register();  // Its classes in the bridge.

// "crash-1766534212345.txt" and "error-1766534212345.txt", by the time in milliseconds.
Engine::Path Folder();

// What the performance monitor was told, and how often it heard of a frame.
struct Monitor {
    std::string configuration;
    int frames = 0;
};
inline Monitor monitor;

}  // namespace Crashes
