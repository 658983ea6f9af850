#pragma once

#include <memory>

#include "kit/foundation/singleton.h"
#include "kit/foundation/web/http_client.h"
#include "kit/report/analytics/big_data_builder.h"

namespace BKPublic::GamePlatform {

// Tells the studio what players do. Scripts call it at the moments that matter to them.
class BigdataCommon : public Singleton<BigdataCommon> {
public:
    static inline std::string BDVersionString = "_5.2";  // Ends the name of each event.

    void Init() override { builder = std::make_shared<BigDataBuilder>(); }
    void SetBuilder(std::shared_ptr<IBigDataBuilder> bd) {  // Nothing brings the usual one back.
        builder = std::move(bd);
        if (!builder) Init();
    }

    // A start is only told once the player has agreed to the terms. Until then up to ten wait on the device.
    void StartGameLog(const std::string& title, const std::string& download_channel);
    void UploadStartGameLogs();
    bool IsAgreeClause() const;

    void WeekFirstLoginLog(const std::string& title,
                           const std::string& download_channel);  // Once in six days.
    void CustomizeLog(const std::string& event_type, const std::string& envent_id,
                      const std::string& event_label, const std::string& context,
                      const std::string& stats_col);
    void StageLog(const std::string& title, const std::string& info_version,
                  const std::string& count_dimension, const std::string& count_value);
    void CommonLog(const std::string& title, const std::string& info_version,
                   const std::string& count_dimension, const std::string& count_value,
                   const std::string& logName);

    // What advertising brought, signed with the key.
    void AdvLog(const std::string& action, const std::string& secretKey, const std::string& downloadChannel,
                int minutesIn, WebUtil::HttpClient::HttpCallBack cb);

    void InitParam();  // Asks the game anew who plays.

private:
    const std::string& Line(const std::string& name, std::initializer_list<std::string> values);
    std::string GetConvertInfo() const;

    std::shared_ptr<IBigDataBuilder> builder;
    std::string m_server, m_role_id, m_client_ID, m_client_version, m_gate;
};

}  // namespace BKPublic::GamePlatform
