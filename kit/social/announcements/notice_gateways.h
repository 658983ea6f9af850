#pragma once

#include <string>

#include "engine/base/settings.h"

namespace BKPublic::Notices {

// Where the studio's notices lie, by the network that the game is in.
struct NoticeGateways {
    std::string inner, test, overseas, mainland;
    void Fields(auto& io) {
        io("inner", inner);
        io("test", test);
        io("overseas", overseas);
        io("mainland", mainland);
    }
};
extern const Engine::SettingsGroup<NoticeGateways> noticeGateways;

}  // namespace BKPublic::Notices
