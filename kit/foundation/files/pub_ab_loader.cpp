#include "kit/foundation/files/pub_ab_loader.h"

#include "engine/base/log.h"
#include "kit/foundation/files/file_system_manager.h"

namespace BKPublic {

std::shared_ptr<Engine::Bundle> PubABLoader::LoadAb(const std::string& strFile) {
    try {
        for (ReadMode place : {ReadMode::OnlyPersistentDataPath, ReadMode::OnlyStreamingAssetsPath})
            if (auto bundle = Files()->LoadFromFile(DataRelatePath + "/" + strFile, place)) return bundle;
    } catch (const std::exception& error) {
        Engine::Log::Exception(error);
    }
    return nullptr;
}

}  // namespace BKPublic
