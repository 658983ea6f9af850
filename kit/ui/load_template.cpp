/*
 * Fetches a template by one of two ways: kit packages are read directly, while the game's
 * interface returns a general resource that is converted here.
 */
#include "kit/ui/load_template.h"

#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/foundation/pub_interface.h"

namespace BKPublic::UI {

Engine::Ref<Engine::Template> LoadTemplate(const std::string& packageName, const std::string& assetName,
                                           bool fromGame) {
    if (!fromGame) return PubABManager::Load<Engine::Template>(packageName, assetName);
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    return game->ResourceLoad(packageName, assetName).As<Engine::Template>();
}

}  // namespace BKPublic::UI
