#pragma once

#include "engine/scene/scene_object.h"

// Lines up the cats below it, for cameras that show one each. It outlives the scenes.
class CatRTContainer : public Engine::Component {
public:
    void OnCreated() override { Owner().KeepAcrossScenes(); }
    void OnChildrenChanged() override {
        float x = 0;
        for (const auto& cat : Owner().Children()) cat->transform.localPosition = {x++, 0, 0};
    }
};
