#include "frame/update/content_check.h"

#include <set>

#include "engine/assets/bundle.h"
#include "frame/packs/bundle_aes_stream.h"
#include "frame/packs/bundle_name.h"
#include "frame/packs/resource_mgr.h"
#include "frame/update/file_md5.h"
#include "frame/update/update_ini.h"

namespace DAvevorizi {
namespace {

bool IsWholeBundle(const Engine::Path& file) try {
    BundleAesStream stream(std::make_unique<Engine::FileStream>(file), BundleKey());
    return Engine::Bundle::IsWhole(stream);
} catch (const Engine::Error&) {
    return false;
}

bool IsDamaged(const Engine::Path& file, const std::string& digest, ContentCheck check) try {
    if (!std::filesystem::is_regular_file(file)) return true;
    if (check == ContentCheck::Ends && IsWholeBundle(file)) return false;
    return !digest.empty() && FileMD5::GetFileMD5(file) != digest;  // Not every file is a bundle.
} catch (const std::exception&) {
    return true;
}

}  // namespace

std::vector<std::string> FindDamagedFiles(ContentCheck check) {
    BKUpdateIni packaged, local = BKUpdateIni::LocalUpdateIni();
    packaged.LoadText(BKUpdateIni::ReadEngineIni());
    std::set<std::string> names;
    for (const BKUpdateIni* list : {&packaged, &local})
        for (const auto& [name, digest] : list->GetFiles()) names.insert(name);

    const Engine::Path folder = ResourceMgr::Instance()->AssetsPath();
    std::vector<std::string> damaged;
    for (const std::string& name : names) {
        auto file = Engine::PathInside(folder, name);
        std::string digest = local.GetFileMD5(name);
        if (file && IsDamaged(*file, digest.empty() ? packaged.GetFileMD5(name) : digest, check))
            damaged.push_back(name);
    }
    return damaged;
}

}  // namespace DAvevorizi
