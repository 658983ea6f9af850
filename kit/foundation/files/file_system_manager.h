#pragma once

#include "kit/foundation/files/android_file_system.h"
#include "kit/foundation/singleton.h"

namespace BKPublic {

// The one door through which kit modules touch files:
//
//     Files()->ReadAllText("PubData/x.ini", ReadMode::CheckALL);
class FileSystemManager : public Singleton<FileSystemManager> {
public:
    std::shared_ptr<IFileSystem> fileLoader = std::make_shared<AndroidFileSystem>();
};

inline const std::shared_ptr<IFileSystem>& Files() { return FileSystemManager::Instance()->fileLoader; }

}  // namespace BKPublic
