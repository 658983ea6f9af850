/*
 * Keeps the scripts' four listeners and passes a speed on to the animator.
 */
#include "game/startup/loading_ani_controller.h"

void LoadingAniController::AddListener(const Lua::Function& onTipShow, const Lua::Function& onBoomStar,
                                       const Lua::Function& onStop, const Lua::Function& onFinish) {
    _onTipsShow = onTipShow;
    _onBoomStar = onBoomStar;
    _onStop = onStop;
    _onFinish = onFinish;
}

void LoadingAniController::Run(float speed) {
    // Before OnStart, or without an Animator, the speed is dropped, not kept for later.
    if (_animator) _animator->speed = speed;
}
