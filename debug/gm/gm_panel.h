#pragma once

#include "engine/scene/scene_object.h"

// A panel beside the main one. It is there from the start and hidden.
class GmPanel : public Engine::Component {
public:
    void Open() { Owner().SetActive(true); }
    void Close() { Owner().SetActive(false); }
};
