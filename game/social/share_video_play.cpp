#include "game/social/share_video_play.h"

#include "engine/device/application.h"
#include "frame/base/log.h"

using DAvevorizi::Log;

void ShareVideoPlay::OnCreated() {
    SetEnabled(false);
    m_Player = Owner().Need("");
    m_Renderer = Owner().Need("");
    Log::Warning("ShareVideoStep1");
    StartRoutine(Play());
}

Engine::Routine ShareVideoPlay::Play() {
    co_await Engine::EndOfFrame();
    m_Player->address = Engine::Application::PackagedLocation() + "/video_cg_15s.mp4";
    Log::Warning("ShareVideoStep2");
    m_Player->sound = Owner().GetOrAdd<Engine::AudioSource>();
    m_Player->loop = true;
    m_Player->prepared.Add([renderer = m_Renderer](const Engine::Ref<Engine::VideoPlayer>& player) {
        Log::Warning("ShareCG OnPrepareCompleted");
        renderer->SetTexture(player->Texture());
    });
    Log::Warning("ShareVideoStep3");
    m_Player->Play();
    SetEnabled(true);
}
