#pragma once

#include <curl/curl.h>

#include <functional>
#include <map>
#include <memory>

#include "engine/net/patience.h"

namespace Engine {

// Moves the transfers of the running world on, once a frame.
class TransferQueue {
public:
    using Finished = std::function<void(CURLcode)>;

    static std::shared_ptr<TransferQueue> Current();  // Ends with its world.
    TransferQueue(const TransferQueue&) = delete;
    ~TransferQueue();

    void Add(CURL* transfer, Patience& patience, Finished finished);
    void Remove(CURL* transfer);
    void Poll(int patience);  // Waits so many milliseconds for something to come.

private:
    struct Running {
        Patience& patience;
        Finished finished;
    };

    TransferQueue() = default;
    void PollNow() { Poll(0); }

    CURLM* transfers_ = curl_multi_init();
    std::map<CURL*, Running> running_;
};

}  // namespace Engine
