#pragma once

#include "frame/platform/native_interface.h"
#include "native/bridge/java.h"

namespace DAvevorizi {

// Asks the phone's own classes. What fails there is logged and answered as by a device that offers nothing.
class AndroidInterface : public NativeInterface {
public:
    AndroidInterface();

    bool HasAsset(const std::string& assetName) override;
    bool MoveAsset(const std::string& desPath, const std::string& assetName) override;
    void SavePhoto(const std::string& path) override;
    bool CopyTextToClipBoard(const std::string& text) override;
    void AutoInstall(const std::string& path) override;
    std::string GetExPackName() override;
    std::string GetBuildVersion() override;
    std::string GetLanguageAndCountry() override;
    std::string GetChannelId() override;
    std::string GetImei() override;
    std::string GetAndroidID() override;

private:
    Java::Object jo;
};

}  // namespace DAvevorizi
