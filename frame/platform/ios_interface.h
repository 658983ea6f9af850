#pragma once

#include "frame/platform/native_interface.h"

namespace DAvevorizi {

// The answers of an iPhone, whose packaged files are plain files.
class IOSInterface : public NativeInterface {
public:
    bool HasAsset(const std::string& assetName) override;
    bool MoveAsset(const std::string& desPath, const std::string& assetName) override;
    void SavePhoto(const std::string&) override {}
    bool CopyTextToClipBoard(const std::string&) override { return true; }
    std::string GetLanguageAndCountry() override { return ""; }
    std::string GetChannelId() override;
};

}  // namespace DAvevorizi
