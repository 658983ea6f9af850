#pragma once

#include "frame/base/mono_singleton.h"

// Asks the update server anew which app version a store is reviewing. A failed attempt is followed by the
// next one; a component makes no more than 15.
class ReviewRepairer : public DAvevorizi::MonoSingleton<ReviewRepairer> {
public:
    void Repair() { Retry(); }
    void Retry();
    bool Repairing() const { return _repairing; }
    bool RepairDone() const { return _repairDone; }  // VersionManager knows the review version.

private:
    Engine::Routine BeginRepair();

    std::string remoteIniUrl;
    int tryTimes = 0;
    bool _repairing = false, _repairDone = false;
};
