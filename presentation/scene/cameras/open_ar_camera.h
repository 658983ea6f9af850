/*
 * Two components without behaviour: the first has empty methods to call, the second only carries
 * three named fields through Fields, and no code here acts on them.
 */
#pragma once

#include "engine/scene/component.h"

// Scenes and scripts name these two. They do nothing.
class OpenARCamera : public Engine::Component {
public:
    void ARCameraStart() {}
    void ARCameraEnd() {}
};

class DisableVuforiaCamera : public Engine::Component {
public:
    void Fields(auto& io) {
        io("sTagName", sTagName);
        io("IsHomeland", IsHomeland);
        io("IsInitiazationVuforia", IsInitiazationVuforia);
    }

private:
    std::string sTagName;
    bool IsHomeland = false, IsInitiazationVuforia = false;
};
