#pragma once

#include <ctime>
#include <vector>

#include "engine/ui/toggle.h"
#include "kit/foundation/singleton.h"
#include "kit/net/net_report.h"

namespace BKPublic::Report {

// Something that was said in a chat. A type that isn't listed is never shown.
struct Evidence {
    enum Type { Text = 1, Voice = 2, RecognisedVoice = 3 };

    int iType = Text;
    int iTime = 0;  // In seconds since 1970.
    std::string sChannelName, sRoleName;
    std::string sVoiceUrl, sVoiceLen;
    std::string sText;  // Of a voice message what was recognised.
    std::string sTransText;
};

// What a player ticked, as the operators read it.
struct EvidenceTexts {
    std::string text, voice;
    bool Empty() const { return text.empty() && voice.empty(); }
};

// Lets a player report another one for what he said. The game tells what that was, and may tell more about
// the report, before each one.
class ReportModule : public Singleton<ReportModule> {
public:
    static constexpr int withoutEvidence = 5;  // The reason that needs none.

    void Init() override;

    // A report that is being written stays as it is.
    void OpenReportDlg(int iPlayerId, const std::string& sPlayerName);
    // Sends it, if somebody does that. False when the reason needs evidence and there is none.
    bool Post(int player, int reason, const EvidenceTexts* ticked, const std::string& description);
    EvidenceTexts GetEvidence() const;
    void ClearData();  // What holds for one report only.

    void SetEvidence(std::vector<Evidence> evidence);  // In any order.
    void SetPublicChannel(std::vector<std::string> channels) { lPublicChannel = std::move(channels); }

    static std::string timestampToString(int timeStamp);  // "2024-01-31 13:05:09", in the device's time zone.

    int iPlayerId = 0;
    std::string sPlayerName;
    std::string sArgs;            // Goes along with the report.
    std::string sChannelName;     // Where it comes from.
    std::string sSelectReason;    // Chosen when the panel opens: "Ad" for the toggle "ToggleAd".
    bool isSetReportDlg = false;  // The game has a panel of its own.

    // A game whose operators work for several games tells these itself.
    bool isVWService = false;
    int iIsPublic = 1, iSource = 0;

    int iMaxSelect = 10, iMaxEvidence = 100;
    int iTimeInterval = 1800;  // In seconds; what is older isn't shown.

    // One line in the panel.
    struct ReportItem {
        Evidence said;
        Engine::Ref<Engine::Toggle> tick;
    };
    std::vector<Evidence> lEvidence;  // The newest first.
    std::vector<ReportItem> lReportItem;

    // Filled by the game's side.
    Engine::Delegate<void(ReportInfo)> PostReportEvidence;
    Engine::Delegate<void(int player, std::string name)> ApplyOpenReportPanel;

private:
    std::vector<std::string> lPublicChannel;
};

}  // namespace BKPublic::Report
