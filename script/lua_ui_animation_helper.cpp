/*
 * Reports the start and end of an animator's clips through events placed on the clips. EventNotify
 * splits "Open@start" into clip and phase and passes both on. In lazy mode an end also switches
 * the animator off, and inWaitSetEnableFalse marks that as pending until Play, RePlay or a start
 * event cancels it.
 */
#include "script/lua_ui_animation_helper.h"

#include "engine/base/text.h"
#include "engine/scene/scene_object.h"
#include "frame/base/log.h"

namespace DAvevorizi {

void LuaUIAnimationHelper::OnCreated() {
    m_Animator = Owner().Get<Engine::Animator>();
    if (!m_Animator || !m_Animator->Controller()) {
        Log::Error(Owner().Name() + " 的动画状态机丢了");
        return;
    }
    // The copy comes first, so the events go onto this widget's own clips and not onto shared
    // ones.
    OverrideAnimation();
    SetAnimationEvent();
    if (lazy) m_Animator->SetEnabled(false);
}

void LuaUIAnimationHelper::OverrideAnimation() {
    m_Animator->SetController(m_Animator->Controller()->CopyWithClips());
}

void LuaUIAnimationHelper::SetAnimationEvent() {
    for (const auto& clip : m_Animator->Controller()->Clips()) {
        clip->AddEvent({0, "EventNotify", clip->name + "@start"});
        clip->AddEvent({clip->Length(), "EventNotify", clip->name + "@end"});
    }
}

void LuaUIAnimationHelper::WakeAnimator() {
    inWaitSetEnableFalse = false;
    if (lazy) m_Animator->SetEnabled(true);
}

void LuaUIAnimationHelper::Play(const std::string& name) {
    WakeAnimator();
    m_Animator->Play(name);
}

void LuaUIAnimationHelper::RePlay(const std::string& name) {
    WakeAnimator();
    m_Animator->CrossFade(name, 0, 0);
}

void LuaUIAnimationHelper::EventNotify(const std::string& value) {
    if (!onEventNotify) return;
    auto parts = Engine::Split(value, "@");
    // Guarantees a second part: "Open" gives "Open" and an empty phase.
    parts.resize(2);
    const bool ends = lazy && parts[1] == "end";
    if (ends) inWaitSetEnableFalse = true;  // The script may start the next clip, which takes it back.
    onEventNotify(parts[0], parts[1]);
    if (lazy && parts[1] == "start") WakeAnimator();
    // If the listener called Play or RePlay, the mark is gone and the animator stays on.
    if (!ends || !inWaitSetEnableFalse) return;
    if (Owner().Active())
        StartRoutine(SetEnableFalse());
    else
        m_Animator->SetEnabled(false);
}

// A clip that begins in the same frame keeps the animator on.
Engine::Routine LuaUIAnimationHelper::SetEnableFalse() {
    co_await Engine::EndOfFrame();
    // Reading also clears the mark, so a second waiting routine does nothing.
    if (std::exchange(inWaitSetEnableFalse, false)) m_Animator->SetEnabled(false);
}

}  // namespace DAvevorizi
