#include "engine/device/screen.h"

#include "engine/base/settings.h"

namespace Engine {
namespace {

int chosenWidth = 0, chosenHeight = 0;

int Told(const char* setting, int fallback) {
    return static_cast<int>(Settings::Get(setting).ToInteger(fallback));
}

}  // namespace

int Screen::Width() { return chosenWidth ? chosenWidth : Told("device.screen.width", 1334); }
int Screen::Height() { return chosenHeight ? chosenHeight : Told("device.screen.height", 750); }
void Screen::SetSize(int width, int height) {
    chosenWidth = width;
    chosenHeight = height;
}
float Screen::Density() { return static_cast<float>(Settings::Get("device.screen.density").ToNumber(326)); }

}  // namespace Engine
