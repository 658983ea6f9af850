#pragma once

#include <memory>
#include <string>
#include <vector>

// Which texts the start shows, as keys of the language table. It comes with the content.
struct LoadingTip {
    std::string DecompressTip, DecompressFailTip, CheckUpdateTip;
    std::string UpdateTip;                                             // {0} of {1} megabytes.
    std::string UpdateException1, UpdateException2, UpdateException3;  // {0} is the error's number.
    std::string UpdateFailTip, UpdateNewAppTip, UpdatingNewApp;        // {0} is the app's new version.
    std::string NetworkBrokenTip, ViaCarrierDataWarning;
    std::string Confirm, Cancel, Retry;
    // Tips on the game itself, for players from a level on; the second list comes in later.
    int GameTipsOpen = 0, GameTipsPlusOpen = 0;
    std::vector<std::string> GameTips, GameTipsPlus;

    static std::shared_ptr<LoadingTip> Parse(const std::string& tipsStr);  // Nothing when it is damaged.

    void Fields(auto& io) {
        io("DecompressTip", DecompressTip);
        io("DecompressFailTip", DecompressFailTip);
        io("CheckUpdateTip", CheckUpdateTip);
        io("UpdateTip", UpdateTip);
        io("UpdateException1", UpdateException1);
        io("UpdateException2", UpdateException2);
        io("UpdateException3", UpdateException3);
        io("UpdateFailTip", UpdateFailTip);
        io("UpdateNewAppTip", UpdateNewAppTip);
        io("UpdatingNewApp", UpdatingNewApp);
        io("NetworkBrokenTip", NetworkBrokenTip);
        io("ViaCarrierDataWarning", ViaCarrierDataWarning);
        io("Confirm", Confirm);
        io("Cancel", Cancel);
        io("Retry", Retry);
        io("GameTipsOpen", GameTipsOpen);
        io("GameTips", GameTips);
        io("GameTipsPlusOpen", GameTipsPlusOpen);
        io("GameTipsPlus", GameTipsPlus);
    }
};
