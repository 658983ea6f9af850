#include "frame/update/content_mender.h"

#include <algorithm>
#include <optional>

#include "frame/packs/resource_mgr.h"
#include "frame/update/ab_repairer.h"
#include "frame/update/asset_package_handler.h"
#include "frame/update/background_work.h"
#include "frame/update/content_check.h"
#include "frame/update/updater_helper.h"

namespace DAvevorizi {

void ContentMender::OnStart() {
    ResourceMgr::Instance()->unreadable.Add({this, &ContentMender::Doubt});
    StartRoutine(MendDoubted());
}

void ContentMender::Doubt(const std::string& bundle) {
    if (_known.insert(bundle).second) _doubted.push_back(bundle);
}

Engine::Routine ContentMender::DoubtWrongFiles() {
    std::optional<InstalledFiles> installed;
    co_await InBackground([&] { installed.emplace(); });
    for (const std::string& name : installed->Names()) {
        bool isDamaged = false;
        co_await InBackground([&] { isDamaged = installed->IsDamaged(name, ContentCheck::Bytes); });
        if (isDamaged) Doubt(name);
    }
}

Engine::Routine ContentMender::MendDoubted() {
    for (;;) {
        co_await Engine::Until([this] { return _begun && !_doubted.empty(); });
        try {
            co_await Mend(std::exchange(_doubted, {}));
        } catch (const std::exception& error) {
            Log::Error(std::string("damaged content can't be mended: ") + error.what());
            Tell(false);
        }
    }
}

Engine::Routine ContentMender::Mend(std::vector<std::string> bundles) {
    std::vector<std::string> packaged, patched, whole;
    co_await InBackground([&] {
        const InstalledFiles files;
        std::erase_if(bundles, [&](auto& name) { return !files.IsDamaged(name, ContentCheck::Bytes); });
        for (const std::string& name : bundles) {
            const auto& patch = UpdaterHelper::patchIni;
            if (files.IsPackaged(name))
                packaged.push_back(name);
            else if (patch && patch->GetFileMD5(name) == files.Digest(name))  // Newer ones don't fit.
                patched.push_back(name);
        }
        if (!bundles.empty()) BKUpdateIni::ForgetFiles(bundles);
    });
    if (bundles.empty()) co_return;
    Log::Warning("damaged content is mended: " + Engine::Join(bundles, " "));
    co_await InstallAnew(packaged, whole);
    co_await FetchAnew(patched, whole);

    auto packs = ResourceMgr::Instance();
    co_await InBackground([&] {
        for (const std::string& name : whole)
            BKUpdateIni::UpdateFileMD5(name, packs->AssetsPath() + '/' + name);
    });
    for (const std::string& name : whole) packs->Reopen(name);
    Tell(whole.size() == bundles.size());
}

// A download of the whole package is left to the next start, which shows how far it is.
Engine::Routine ContentMender::InstallAnew(const std::vector<std::string>& names,
                                           std::vector<std::string>& whole) {
    if (names.empty() || !ResourceMgr::Instance()->HasAssetPackageInternal()) co_return;
    AssetPackageHandler packages;
    co_await packages.Mend(names, nullptr, nullptr);
    co_await InBackground([&] {
        const InstalledFiles files;
        for (const std::string& name : names)
            if (!files.IsDamaged(name, ContentCheck::Bytes)) whole.push_back(name);
    });
}

// The player doesn't wait for a network that may never come.
Engine::Routine ContentMender::FetchAnew(const std::vector<std::string>& names,
                                         std::vector<std::string>& whole) {
    auto fetched = std::make_shared<std::vector<std::string>>();
    for (const std::string& name : names)
        ABRepairer::Instance()->AddToQueue(name, [fetched, name](bool success) {
            if (success) fetched->push_back(name);
        });
    constexpr int patience = 10;
    for (int seconds = 0; fetched->size() < names.size() && seconds < patience; ++seconds)
        co_await Engine::RealSeconds(1);
    whole.insert(whole.end(), fetched->begin(), fetched->end());
}

void ContentMender::Tell(bool mended) {
    if (tellPlayer) tellPlayer(mended);
}

}  // namespace DAvevorizi
