/*
 * Registers the component classes used for sharing with the engine.
 */
#include "game/social/share_manager.h"
#include "game/social/share_video_play.h"

namespace SetUp {

void game_social() { Engine::ComponentClass::Register<ShareDlg, ShareImage, ShareManager, ShareVideoPlay>(); }

}  // namespace SetUp
