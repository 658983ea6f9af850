/*
 * Plays a packaged film in a loop on an image of the same object. OnCreated hides the image and
 * starts Play, which waits for the end of the frame, sets up the player and starts it. The image
 * appears once the player is prepared.
 */
#include "game/social/share_video_play.h"

#include <algorithm>

#include "engine/device/application.h"
#include "frame/base/log.h"

using DAvevorizi::Log;

namespace {

// As large as its place allows, whatever the film's shape.
void Show(Engine::RawImage& image, const Engine::Ref<Engine::Texture>& film) {
    auto& place = image.Owner().Need<Engine::LayoutRect>("");
    const auto width = static_cast<float>(film->Width()), height = static_cast<float>(film->Height());
    // A film of 1600 by 900 in a place of 800 by 600 gets min(0.5, 0.67), so it becomes 800 by
    // 450.
    const float scale = std::min(place.Width() / width, place.Height() / height);
    place.SetWidth(width * scale);
    place.SetHeight(height * scale);
    image.SetTexture(film);
    image.SetEnabled(true);
}

}  // namespace

void ShareVideoPlay::OnCreated() {
    SetEnabled(false);
    m_Player = Owner().Need("");
    m_Renderer = Owner().Need("");
    m_Renderer->SetEnabled(false);  // Until there is a picture.
    Log::Warning("ShareVideoStep1");
    StartRoutine(Play());
}

Engine::Routine ShareVideoPlay::Play() {
    co_await Engine::EndOfFrame();
    m_Player->address = Engine::Application::PackagedLocation() + "/video_cg_15s.mp4";
    Log::Warning("ShareVideoStep2");
    m_Player->sound = Owner().GetOrAdd<Engine::AudioSource>();
    m_Player->loop = true;
    // Added before Play, so that the event isn't missed. It holds the renderer, not this
    // component.
    m_Player->prepared.Add([renderer = m_Renderer](const Engine::Ref<Engine::VideoPlayer>& player) {
        Log::Warning("ShareCG OnPrepareCompleted");
        if (renderer) Show(*renderer, player->Texture());
    });
    Log::Warning("ShareVideoStep3");
    m_Player->Play();
    SetEnabled(true);
}
