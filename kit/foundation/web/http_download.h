#pragma once

#include <string>
#include <vector>

#include "engine/base/delegate.h"

namespace BKPublic::WebUtil {

using DownloadFinished = Engine::Delegate<void(std::string fileName), struct DownloadFinishedName>;
using DownloadFailed =
    Engine::Delegate<void(std::string fileName, std::string error), struct DownloadFailedName>;
using DownloadsDone = Engine::Delegate<void(), struct DownloadsDoneName>;

// Saves files into folders, strictly one after another for all callers. A file that is there already stays
// until the new one has come whole.
class PubHttpDownload {
public:
    static void Establish();  // Makes the object that downloads; the first call does it, too.

    // A file takes the name from the list or, without one, what follows the last "/" of its address; a file
    // type is appended to it. A header is "Name: value". `allFinishCallback` is told when nothing is left.
    static void DownLoadByQueue(const std::vector<std::string>& downloadUrlList,
                                DownloadFinished finishCallback, DownloadsDone allFinishCallback,
                                DownloadFailed failedCallback, const std::string& sDesPath,
                                const std::string& sFiletype = "",
                                const std::vector<std::string>& fileNameList = {},
                                const std::vector<std::string>& headerList = {});
};

}  // namespace BKPublic::WebUtil
