#pragma once

#include <vector>

#include "engine/base/asset.h"
#include "engine/base/delegate.h"
#include "engine/scene/routine.h"

namespace Engine {

// Assets on their way. A routine can wait for them.
class AssetRequest : public Wait {
public:
    bool Done() override { return done_; }
    Ref<Asset> Result() const { return assets_.empty() ? nullptr : assets_.front(); }
    const std::vector<Ref<Asset>>& All() const { return assets_; }

    Event<> completed;

private:
    friend class Bundle;
    bool done_ = false;
    std::vector<Ref<Asset>> assets_;
};

}  // namespace Engine
