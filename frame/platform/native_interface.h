#pragma once

#include <memory>
#include <string>

namespace DAvevorizi {

// What the framework asks the device for beyond the engine. These answers are safe ones for a device that
// offers nothing.
class NativeInterface {
public:
    static std::shared_ptr<NativeInterface> Instance();  // That of an Android phone.
    virtual ~NativeInterface() = default;

    virtual bool HasAsset(const std::string& assetName);  // In the app package.
    virtual bool MoveAsset(const std::string& desPath, const std::string& assetName);
    virtual void SavePhoto(const std::string& path);  // Into the gallery; throws when it fails.
    virtual bool CopyTextToClipBoard(const std::string& text);
    virtual void AutoInstall(const std::string& path);  // An app package.
    virtual std::string GetExPackName();                // Of the expansion file.
    virtual std::string GetBuildVersion();
    virtual std::string GetLanguageAndCountry();
    virtual std::string GetChannelId();
    virtual std::string GetImei();
    virtual std::string GetAndroidID();
};

}  // namespace DAvevorizi
