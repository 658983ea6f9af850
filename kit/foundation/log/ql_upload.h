#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "kit/foundation/log/ql_push.h"

namespace BKPublic::QLPush {

// Sends log files to the log service, which has several addresses: when one fails, the next is tried.
class QLUpload : public Singleton<QLUpload> {
public:
    // Whether the service took the files, with the caller's mark.
    using SendResult = Engine::Delegate<void(bool success, int markID), struct SendResultName>;
    SendResult OnSendResult;

    bool OpenLogControl = false;  // Deletes each file that was sent whole.
    // In megabytes. Of what goes beyond, only the beginning is sent.
    int LogControlMaxSizeByWifi = 100;
    int LogControlMaxSizeBymobile = 2;  // Also on a phone that is in a Wi-Fi.
    std::int64_t MostBytes() const;     // That may be sent from here.

    // Paths of files, or of folders with all that is in them. The time-out is in seconds, and what a
    // narrow line needs for the files comes on top.
    void Send2QLFiles(const std::string& passport, const std::vector<std::string>& paths,
                      const std::string& des, int push, int timeout, const std::string& guid,
                      const CustomInfo& customInfo, int markID);

private:
    struct Upload;
    void SendFiles(std::shared_ptr<const Upload> upload, std::size_t attempt = 0);
    void Tell(bool success, int markID) const;
};

}  // namespace BKPublic::QLPush
