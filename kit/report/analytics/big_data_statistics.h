#pragma once

#include "kit/foundation/singleton.h"
#include "kit/foundation/web/http_client.h"

namespace BKPublic::GamePlatform {

// The way to the studio's collectors.
class BigDataStatistics : public Singleton<BigDataStatistics> {
public:
    // More attempts than there are addresses, and seconds between them. They count only together.
    int BigdataMaxSendTimes = 0, BigdataSendInterval = 0;

    std::vector<std::string> BigdataUrl() const;  // By the network that the game is in.
    void SendBigData(const std::string& body) { SendBigData(std::vector{body}); }
    void SendBigData(const std::vector<std::string>& bodys);  // All in one post.

    // What advertising brought. The query begins with "?".
    void SendAdvData(const std::string& query, WebUtil::HttpClient::HttpCallBack cb);
};

}  // namespace BKPublic::GamePlatform
