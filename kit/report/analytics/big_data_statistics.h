#pragma once

#include "kit/foundation/singleton.h"
#include "kit/foundation/web/http_client.h"

namespace BKPublic::GamePlatform {

// Brings events to the studio's collector. It has several addresses; each is tried until one takes them.
class BigDataStatistics : public Singleton<BigDataStatistics> {
public:
    // More attempts than there are addresses, and seconds between them. They count only together.
    int BigdataMaxSendTimes = 0, BigdataSendInterval = 0;

    void SendBigData(const std::string& body) { SendBigData(std::vector{body}); }
    void SendBigData(const std::vector<std::string>& bodys);  // All in one post.
    // The same for what is enciphered already.
    void Post(const std::string& envelope, Engine::Delegate<void(bool success)> ended);

    // What advertising brought. The query begins with "?".
    void SendAdvData(const std::string& query, WebUtil::HttpClient::HttpCallBack cb);
};

}  // namespace BKPublic::GamePlatform
