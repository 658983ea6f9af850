/*
 * Sweep runs for as long as the group plays and starts one LightUp for each widget, which waits
 * until the line has come down to it. Both kinds of routine have to be stopped together, since
 * either of them would light widgets again.
 */
#include "presentation/effects/ambilight_group.h"

using namespace Engine;

void AmbilightGroup::OnCreated() {
    for (AmbilightItem& item : list) item.Init();
    if (!list.empty() && list[0].Material()) _slope = std::tan(list[0].Material()->Float("_Rad"));
}

void AmbilightGroup::StartPlay() {
    sweep_.Stop();
    if (!list.empty()) sweep_ = StartRoutine(Sweep());
}

void AmbilightGroup::StopPlay() {
    sweep_.Stop();
    StopItems();
    for (AmbilightItem& item : list) item.Reset();
}

void AmbilightGroup::StopItems() {
    for (RoutineHandle& light : lights_) light.Stop();
    lights_.clear();
}

Routine AmbilightGroup::Sweep() {
    for (;;) {
        StopItems();
        _orignalIntercept = Intercept(list[0]);
        for (std::size_t item = 0; item < list.size(); ++item) lights_.push_back(StartRoutine(LightUp(item)));
        if (duration > 0)
            co_await Seconds(duration);
        else
            co_await NextFrame();
    }
}

// Where a line with the common slope through the widget crosses x = 0. With slope 1, a widget at
// (30, 50) gives 20; at speed 100 it lights 0.3 seconds after a first one that gives 50.
float AmbilightGroup::Intercept(const AmbilightItem& item) const {
    Vector3 place = item.Pos();
    return place.y - _slope * place.x;
}

Routine AmbilightGroup::LightUp(std::size_t item) {
    float delay = (_orignalIntercept - Intercept(list[item])) / speed;
    if (delay > 0) co_await Seconds(delay);
    list[item].Light();
    if (list[item].duration > 0) co_await Seconds(list[item].duration);
    co_await NextFrame();
    list[item].Reset();
}
