/*
 * Finds damaged files by comparing them with digests from two lists, the local one and the one
 * packaged with the app. Digest prefers the local entry, and the checks build on it. NotePackaged
 * copies the digests of files proven whole into the local list, which lets later quick checks
 * spare them a full read.
 */
#include "frame/update/content_check.h"

#include "engine/assets/bundle.h"
#include "frame/base/log.h"
#include "frame/packs/bundle_aes_stream.h"
#include "frame/packs/bundle_name.h"
#include "frame/packs/resource_mgr.h"
#include "frame/update/file_md5.h"

namespace DAvevorizi {
namespace {

bool IsWholeBundle(const Engine::Path& file) try {
    BundleAesStream stream(std::make_unique<Engine::FileStream>(file), BundleKey());
    return Engine::Bundle::IsWhole(stream);
} catch (const Engine::Error&) {
    // No verdict of damage yet: IsDamaged then compares the digest of all bytes.
    return false;
}

}  // namespace

InstalledFiles::InstalledFiles() { packaged.LoadText(BKUpdateIni::ReadEngineIni()); }

bool InstalledFiles::IsDamaged(const std::string& name, ContentCheck check) const try {
    auto file = Engine::PathInside(ResourceMgr::Instance()->AssetsPath(), name);
    const std::string digest = Digest(name);
    if (!file || digest.empty()) return false;  // Nobody installed it.
    if (!std::filesystem::is_regular_file(*file)) return true;
    const bool isScripts = name == HashedBundleName("lua");  // Half of them could spoil a save.
    // Only a file with a local digest may pass by this shorter check. The others are read in full.
    if (check == ContentCheck::Ends && !isScripts && !local.GetFileMD5(name).empty() && IsWholeBundle(*file))
        return false;
    return FileMD5::GetFileMD5(*file) != digest;  // Not every file is a bundle.
} catch (const std::exception&) {
    // What can't be read counts as damaged.
    return true;
}

bool InstalledFiles::IsPackaged(const std::string& name) const {
    // Without the first condition an unknown name would pass, since both digests would be empty
    // and equal.
    return !packaged.GetFileMD5(name).empty() && Digest(name) == packaged.GetFileMD5(name);
}

std::string InstalledFiles::Digest(const std::string& name) const {
    const std::string digest = local.GetFileMD5(name);
    return digest.empty() ? packaged.GetFileMD5(name) : digest;
}

std::set<std::string> InstalledFiles::Names() const {
    std::set<std::string> names;
    for (const BKUpdateIni* list : {&packaged, &local})
        for (const auto& [name, digest] : list->GetFiles()) names.insert(name);
    return names;
}

void InstalledFiles::NotePackaged() try {
    bool isNews = false;
    for (const auto& [name, digest] : packaged.GetFiles()) {
        // Bytes, because a digest may be noted only for a file that was compared in full.
        if (!local.GetFileMD5(name).empty() || IsDamaged(name, ContentCheck::Bytes)) continue;
        local["MD5"].Set(name, digest);
        isNews = true;
    }
    if (isNews) local.Save(BKUpdateIni::updateIniPath());
} catch (const std::exception& error) {
    Log::Error(std::string("the digests of whole files can't be kept: ") + error.what());
}

std::vector<std::string> InstalledFiles::Damaged(ContentCheck check) const {
    std::vector<std::string> damaged;
    for (const std::string& name : Names())
        if (IsDamaged(name, check)) damaged.push_back(name);
    return damaged;
}

}  // namespace DAvevorizi
