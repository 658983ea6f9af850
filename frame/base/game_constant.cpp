#include "frame/base/game_constant.h"

#include "engine/assets/asset_kinds.h"
#include "engine/assets/resources.h"
#include "engine/scene/asset_json.h"

namespace DAvevorizi {

Engine::Ref<GameConstant> GameConstant::Instance() {
    if (!instance_) instance_ = Engine::Resources::Load<GameConstant>("GameConstant");
    return instance_;
}

EPayChannel GameConstant::PayChannel() {
    auto settings = Instance();
    return settings ? static_cast<EPayChannel>(settings->payChannel) : EPayChannel::IAPNone;
}

void GameConstant::RegisterAsset() {
    Engine::AssetKinds::Register("GameConstant", &Engine::ReadAssetJson<GameConstant>);
}

}  // namespace DAvevorizi
