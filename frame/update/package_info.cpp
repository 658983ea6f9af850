/*
 * Keeps a PackageInfo as JSON on disk and reads it back. Reading gives null for what it can't use,
 * and a failed save is only logged, so a download goes on even when a later run won't be able to
 * continue it.
 */
#include "frame/update/package_info.h"

#include "engine/base/fields.h"
#include "engine/base/files.h"
#include "frame/base/log.h"

namespace DAvevorizi {

std::shared_ptr<PackageInfo> PackageInfo::Load(const std::string& path) {
    if (path.empty()) {
        Log::Error("PackageInfo path reference null or empty");
        return nullptr;
    }
    auto text = Engine::ReadFile(path);
    // A file that can't be read gives null without a line in the log from here.
    return text ? Parse(*text) : nullptr;
}

std::shared_ptr<PackageInfo> PackageInfo::Parse(const std::string& text) try {
    return text.empty() ? nullptr : std::make_shared<PackageInfo>(Engine::ReadJson<PackageInfo>(text));
} catch (const Engine::Error& error) {
    Log::Error(error.what());
    return nullptr;
}

void PackageInfo::Save(const std::shared_ptr<PackageInfo>& info, const std::string& path) {
    if (!info) return Log::Error("Package info reference null");
    if (path.empty()) return Log::Error("Save path reference null or empty");
    try {
        Engine::ReplaceFile(path, Engine::WriteValue(*info).Write());
    } catch (const std::exception& error) {
        Log::Error("Save package info failed. " + std::string(error.what()));
    }
}

}  // namespace DAvevorizi
