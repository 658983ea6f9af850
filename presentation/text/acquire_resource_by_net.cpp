#include "presentation/text/acquire_resource_by_net.h"

#include "engine/device/application.h"
#include "engine/net/web_request.h"

namespace DAvevorizi {

void AcquireResourceByNet::OnEnabled() {
    hlText = Owner().Get<HyperlinkText>();
    if (hlText) hlText->onHrefClick.Add({this, &AcquireResourceByNet::OpenURL});
}

void AcquireResourceByNet::OnDisabled() {
    if (hlText) hlText->onHrefClick.Remove({this, &AcquireResourceByNet::OpenURL});
}

void AcquireResourceByNet::OpenURL(std::string url) { Engine::Application::OpenUrl(url); }

void AcquireResourceByNet::SetSpriteByURL(const std::string& url, const Engine::Ref<Engine::Image>& image) {
    auto& fetching = _fetching[image.Get()];
    fetching.Stop();  // A slow picture doesn't take the place of a later one.
    fetching = StartRoutine(Fetch(url, image));
}

Engine::Routine AcquireResourceByNet::Fetch(std::string url, Engine::Ref<Engine::Image> image) {
    auto request = Engine::WebRequest::Get(url);
    co_await request.Send();
    if (request.Failed() || !image) co_return;
    image->SetSprite(Engine::Sprite::Of(*Engine::Texture::Decode(request.Bytes())));
}

}  // namespace DAvevorizi
