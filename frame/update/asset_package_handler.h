#pragma once

#include <string>
#include <vector>

#include "engine/base/delegate.h"
#include "engine/scene/routine.h"

namespace DAvevorizi {

// Installs the content that comes with the app, from two packages. The small one is always in the app package
// and holds what shows the progress of the full one. That one lies in the app package or in the expansion
// file, or else it is downloaded.
//
//     AssetPackageHandler packages;
//     co_await packages.HandleMiniPackage();
//     if (packages.IsSucceed()) co_await packages.Handle(onDownload, onUnpack);
class AssetPackageHandler {
public:
    using DownloadRefresh = Engine::Delegate<void(int received, int total)>;  // In bytes.
    using DecompressRefresh = Engine::Delegate<void(float progress)>;         // 0 to 1.

    // Of the routine that ran last. What failed is logged.
    bool IsSucceed() const { return _isSucceed; }
    bool NoRoom() const { return _noRoom; }  // It failed because the disk is full.

    Engine::Routine HandleMiniPackage();
    // Either callback may be empty.
    Engine::Routine Handle(DownloadRefresh onDownloadRefresh, DecompressRefresh onDecompressRefresh);
    // Takes only those files from the full package, to replace damaged ones. Where it isn't to be had, the
    // small one brings some of them.
    enum class FromWeb { No, Yes };  // Whether all of it may be downloaded for them.
    Engine::Routine Mend(std::vector<std::string> names, FromWeb fromWeb, DownloadRefresh onDownloadRefresh,
                         DecompressRefresh onDecompressRefresh);

    // Frees the room of what earlier versions of the app copied and downloaded to install it.
    static Engine::Routine DropLeftovers();
    // And of the downloaded package, which only a repair would read again. It would fetch it anew.
    static void DropDownload();

    // All files of a folder and its folders, over those of the same names.
    static void CopyAssets(const std::string& sourceDir, const std::string& targetDir);

private:
    Engine::Routine Run(Engine::Routine work);
    Engine::Routine InstallMiniPackage();
    Engine::Routine Install(DownloadRefresh onDownloadRefresh, DecompressRefresh onDecompressRefresh);
    Engine::Routine InstallFiles(std::vector<std::string> names, FromWeb fromWeb,
                                 DownloadRefresh onDownloadRefresh, DecompressRefresh onDecompressRefresh);
    Engine::Routine FindPackage(FromWeb fromWeb, DownloadRefresh onDownloadRefresh);
    Engine::Routine DownloadPackage(const DownloadRefresh& onRefresh);
    Engine::Routine Download(const std::string& address, const std::string& md5,
                             const std::string& replacedHost, const DownloadRefresh& onRefresh,
                             std::string& error);

    std::string _packageName, _packagePath;
    bool _isSucceed = false, _noRoom = false;
};

}  // namespace DAvevorizi
