#pragma once

#include "kit/foundation/singleton.h"
#include "kit/ui/count_down.h"

namespace BKPublic::UI {

// Shows the loading panel. Whoever opens it also closes it; the callback tells when that took too long.
class LoadingMgr : public Singleton<LoadingMgr> {
public:
    void OpenLoading(float iRemainCD, const CountDown::Callback& onCallback);
    void CloseLoading();

private:
    std::shared_ptr<CountDown> count;
};

}  // namespace BKPublic::UI
