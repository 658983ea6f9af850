/*
 * Declares the addresses that app_links.cpp and forum.cpp read; Fields ties each one to its key in
 * the settings.
 */
#pragma once

#include <string>

#include "engine/base/settings.h"

namespace BKPublic {

struct Links {
    std::string storePage;  // Of any app.
    std::string innerForum, testForum;
    void Fields(auto& io) {
        io("storePage", storePage);
        io("innerForum", innerForum);
        io("testForum", testForum);
    }
};
extern const Engine::SettingsGroup<Links> links;

}  // namespace BKPublic
