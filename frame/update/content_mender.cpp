/*
 * Gathers the names of bundles that can't be read or hold wrong bytes, and replaces them in
 * batches while the game runs. A doubted file is compared by its bytes off the main thread, loses
 * its digest, and comes anew from the package or else from the patch server. What has arrived
 * waits in `_whole` until OpenWhole notes its digest and reopens it, and what then remains in
 * `_damaged` decides what the player is told. A single endless routine does the mending, so one
 * batch ends before the next begins.
 */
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
    // Nothing leaves `_known`, so a bundle that can't be read again after its mending isn't queued
    // anew.
    if (_known.insert(bundle).second) _doubted.push_back(bundle);
}

// All at once, so that the player hears of them once.
Engine::Routine ContentMender::DoubtWrongFiles() {
    // Made inside the background job, since its constructor already reads files; the optional lets
    // it outlive that job.
    std::optional<InstalledFiles> installed;
    co_await InBackground([&] { installed.emplace(); });
    std::vector<std::string> wrong;
    for (const std::string& name : installed->Names()) {
        bool isDamaged = false;
        co_await InBackground([&] { isDamaged = installed->IsDamaged(name, ContentCheck::Bytes); });
        if (isDamaged) wrong.push_back(name);
    }
    // No wait lies between these calls, so MendDoubted can't wake up with half of the names.
    for (const std::string& name : wrong) Doubt(name);
}

Engine::Routine ContentMender::MendDoubted() {
    for (;;) {
        // Wakes for new doubts, and also for a download that ended after FetchAnew had stopped
        // waiting.
        co_await Engine::Until([this] { return _begun && !(_doubted.empty() && _whole.empty()); });
        try {
            if (!_whole.empty()) {  // The player, who didn't wait for them, was told to start again.
                co_await OpenWhole();
                // If other files are still damaged, nothing is said: what the player heard before
                // still holds.
                if (_damaged.empty()) Tell(true);
            }
            // The exchange empties `_doubted` before the first wait, so names doubted during this
            // mending form the next batch.
            co_await Mend(std::exchange(_doubted, {}));
        } catch (const std::exception& error) {
            Log::Error(std::string("damaged content can't be mended: ") + error.what());
            Tell(false);
        }
    }
}

// Takes the names by value, since it strikes some of them out and needs the rest across its waits.
Engine::Routine ContentMender::Mend(std::vector<std::string> bundles) {
    if (bundles.empty()) co_return;
    std::vector<std::string> packaged, patched;
    co_await InBackground([&] {
        const InstalledFiles files;
        // Files whose bytes are right drop out here. If none is left, the player hears nothing.
        std::erase_if(bundles, [&](auto& name) { return !files.IsDamaged(name, ContentCheck::Bytes); });
        for (const std::string& name : bundles) {
            const auto& patch = UpdaterHelper::patchIni;
            // The package goes first, as it needs no network. A file that neither source fits is
            // in neither list, so it stays in `_damaged` and the player is told false.
            if (files.IsPackaged(name))
                packaged.push_back(name);
            else if (patch && patch->GetFileMD5(name) == files.Digest(name))  // Newer ones don't fit.
                patched.push_back(name);
        }
        // The digests go before anything is replaced: if the game ends halfway, the next start
        // still finds these files without one.
        if (!bundles.empty()) BKUpdateIni::ForgetFiles(bundles);
    });
    if (bundles.empty()) co_return;
    Log::Warning("damaged content is mended: " + Engine::Join(bundles, " "));
    _damaged.insert(bundles.begin(), bundles.end());
    co_await InstallAnew(packaged);
    co_await FetchAnew(patched);
    co_await OpenWhole();
    Tell(_damaged.empty());
}

Engine::Routine ContentMender::OpenWhole() {
    // Takes the list in one go. A late download may add a name during the wait below, and that one
    // must remain for the next call.
    const std::vector<std::string> whole = std::exchange(_whole, {});
    auto packs = ResourceMgr::Instance();
    co_await InBackground([&] {
        for (const std::string& name : whole)
            BKUpdateIni::UpdateFileMD5(name, packs->AssetsPath() + '/' + name);
    });
    for (const std::string& name : whole) {
        packs->Reopen(name);
        _damaged.erase(name);
    }
}

// A download of the whole package is left to the next start, which shows how far it is.
Engine::Routine ContentMender::InstallAnew(const std::vector<std::string>& names) {
    if (names.empty()) co_return;
    AssetPackageHandler packages;
    co_await packages.Mend(names, AssetPackageHandler::FromWeb::No, nullptr, nullptr);
    std::vector<std::string> whole = names;
    co_await InBackground([&] {
        // Read anew, because the files have changed. What is still damaged is kept out of
        // `_whole`, and so stays in `_damaged`.
        const InstalledFiles files;
        std::erase_if(whole, [&](auto& name) { return files.IsDamaged(name, ContentCheck::Bytes); });
    });
    _whole.insert(_whole.end(), whole.begin(), whole.end());
}

// The player doesn't wait for a network that may never come.
Engine::Routine ContentMender::FetchAnew(const std::vector<std::string>& names) {
    for (const std::string& name : names)
        ABRepairer::Instance()->AddToQueue(name, [self = Engine::Ref(this), name](bool success) {
            // The download may outlast this object, hence the check of `self`. A success after the
            // waiting has ended still lands in `_whole`, where MendDoubted finds it.
            if (success && self) self->_whole.push_back(name);
        });
    auto isWhole = [this](const std::string& name) { return std::ranges::count(_whole, name) > 0; };
    constexpr int patience = 10;
    // Ends as soon as all names have arrived, and after ten waits of a second at the latest.
    // Without names it doesn't wait at all.
    for (int seconds = 0; !std::ranges::all_of(names, isWhole) && seconds < patience; ++seconds)
        co_await Engine::RealSeconds(1);
}

void ContentMender::Tell(bool mended) {
    if (tellPlayer) tellPlayer(mended);
}

}  // namespace DAvevorizi
