#pragma once

#include <string>

#include "engine/draw/texture.h"
#include "engine/scene/component.h"

namespace BKPublic::Share {

// The phone's own way to share, with whatever app the player chooses there.
class NativeShare {
public:
    enum Outcome { Shared, Canceled, Failed };
    using ShareResultCallback =
        Engine::Delegate<void(int code, std::string message), struct ShareResultCallbackName>;
    using Text = const std::string&;

    static void ShareLink(Text title, Text link, const ShareResultCallback& callback);
    static void SharePhoto(Text title, const Engine::Ref<Engine::Texture>& picture,
                           const ShareResultCallback& callback);
    // A film of the app package, in one of these apps: Facebook, WeChat, QQ, QQ's pages, Weibo. They tell
    // nothing, so it counts as shared once it is handed over.
    static void ShareVideo(Text videoPath, int platform, const ShareResultCallback& callback);
};

// The phone sends its answers to the object of this name. Only the newest share gets one.
class NativeShareCallbackAndroid : public Engine::Component {
public:
    static NativeShareCallbackAndroid& Instance();
    void SetCallback(const NativeShare::ShareResultCallback& value) { callback = value; }

    static void Operations(auto& list) { list("OnNativeShare", &NativeShareCallbackAndroid::OnNativeShare); }

private:
    void OnNativeShare(const std::string& message);  // Empty when it was shared.

    NativeShare::ShareResultCallback callback;
};

}  // namespace BKPublic::Share
