/*
 * Lets scripts read an animator's current and next state and ask whether it has a parameter. The
 * paired getters return the hash and pass the normalized time out through the reference, so that a
 * script gets both from one call. They are built on the single getters and read the animator
 * twice, so nothing may advance it in between.
 */
#include "script/lua_utility.h"

namespace DAvevorizi {

int LuaUtility::GetAnimatorStateShortNameHash(const Animator& animator) {
    return animator.CurrentState().hash;
}
float LuaUtility::GetAnimatorStateNormalizedTime(const Animator& animator) {
    return animator.CurrentState().normalizedTime;
}
int LuaUtility::GetAnimatorState_SN_NT(const Animator& animator, float& normalizedTime) {
    normalizedTime = GetAnimatorStateNormalizedTime(animator);
    return GetAnimatorStateShortNameHash(animator);
}

int LuaUtility::GetAnimatorNextStateHash(const Animator& animator) { return animator.NextState().hash; }
float LuaUtility::GetAnimatorNextStateNormalizedTime(const Animator& animator) {
    return animator.NextState().normalizedTime;
}
int LuaUtility::GetAnimatorNextState_SN_NT(const Animator& animator, float& normalizedTime) {
    normalizedTime = GetAnimatorNextStateNormalizedTime(animator);
    return GetAnimatorNextStateHash(animator);
}

bool LuaUtility::AnimatorContainsParameter(const Animator& animator, const std::string& name) {
    return animator.HasParameter(name);
}
bool LuaUtility::AnimatorContainsParameter(const Animator& animator, int hash) {
    return animator.HasParameter(hash);
}

}  // namespace DAvevorizi
