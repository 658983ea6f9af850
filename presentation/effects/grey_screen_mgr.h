#pragma once

#include "engine/draw/camera.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/singleton.h"
#include "kit/net/grey_screen_cache.h"
#include "presentation/effects/grey_screen.h"

namespace BKPublic {

// Whether the operator wants the whole game grey. The server tells it (NetGreyScreen), and until it does the
// last word counts, which is forgotten after three days.
class GreyScreenMgr : public Singleton<GreyScreenMgr> {
public:
    static inline Engine::Ref<Engine::Camera> SceneCamera;
    static inline Engine::Ref<GreyScreen> tempobj;  // Shows it. Without one it is only remembered.
    static inline int ilimitTime = 259200;          // Seconds.

    static int IgreyStatus() { return GreyScreenCache::status; }  // 1 grey, 0 in colour.
    static void SetIgreyStatus(int status) { GreyScreenCache::status = status; }

    void AddGreyShader();
    void SetGreyScreen();
    void UseCacheToSetGrey();
    void CreateSaveFile();

    std::string GetIniPath() const { return GreyScreenCache::File(); }
    std::optional<std::string> LoadData(const std::string& filePath, const std::string& section,
                                        const std::string& key) const;
    void SaveData(const std::string& filePath, const std::string& section, const std::string& key,
                  const std::string& value);

private:
    bool CompareTime();  // Whether what is remembered is too old.

    PubLog log_{"greyscreen"};
};

}  // namespace BKPublic
