#include "engine/device/screen.h"

#include "engine/base/settings.h"

namespace Engine {
namespace {

int chosenWidth = 0, chosenHeight = 0;

struct Display {
    int width = 1334, height = 750;
    float density = 326;

    void Fields(auto& io) {
        io("width", width);
        io("height", height);
        io("density", density);
    }
};
const SettingsGroup<Display> told("device.screen", Gaps::Allowed);

}  // namespace

int Screen::Width() { return chosenWidth ? chosenWidth : told->width; }
int Screen::Height() { return chosenHeight ? chosenHeight : told->height; }
void Screen::SetSize(int width, int height) {
    chosenWidth = width;
    chosenHeight = height;
}
float Screen::Density() { return told->density; }

}  // namespace Engine
