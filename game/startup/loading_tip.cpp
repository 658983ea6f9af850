/*
 * Reads the tips from their text into a shared object, or gives null when that fails.
 */
#include "game/startup/loading_tip.h"

#include "frame/base/log.h"
#include "frame/base/utility.h"

std::shared_ptr<LoadingTip> LoadingTip::Parse(const std::string& tipsStr) {
    // No text at all isn't logged, unlike text that can't be parsed.
    if (tipsStr.empty()) return nullptr;
    try {
        return std::make_shared<LoadingTip>(DAvevorizi::Utility::ToObject<LoadingTip>(tipsStr));
    } catch (const Engine::Error& error) {
        DAvevorizi::Log::Error(std::string("Parse loading tips fail. ") + error.what());
        return nullptr;
    }
}
