#include "engine/net/transfer_queue.h"

#include "engine/scene/world.h"

namespace Engine {
namespace {

// The library reads up to a hundred buffers in a round. What has come beyond that waits for the next frame,
// so that a fast server doesn't hold up this one.
constexpr long bufferSize = 4 * 1024;
constexpr int roundsInAFrame = 4;

}  // namespace

std::shared_ptr<TransferQueue> TransferQueue::Current() {
    static std::weak_ptr<TransferQueue> current;
    auto queue = current.lock();
    if (!queue) {
        queue.reset(new TransferQueue);
        World::Current().polling.Add({queue, &TransferQueue::PollNow});
        current = queue;
    }
    return queue;
}

TransferQueue::~TransferQueue() {
    for (const auto& [transfer, running] : running_) curl_multi_remove_handle(transfers_, transfer);
    curl_multi_cleanup(transfers_);
}

void TransferQueue::Add(CURL* transfer, Patience& patience, Finished finished) {
    running_.emplace(transfer, Running{patience, std::move(finished)});
    patience.Begin();
    curl_easy_setopt(transfer, CURLOPT_BUFFERSIZE, bufferSize);
    curl_multi_add_handle(transfers_, transfer);
}

void TransferQueue::Remove(CURL* transfer) {
    if (running_.erase(transfer)) curl_multi_remove_handle(transfers_, transfer);
}

void TransferQueue::Poll(int patience) {
    for (const auto& [transfer, running] : running_) running.patience.Poll();
    int ready = 1, waiting = 0;
    for (int round = 0; ready && !running_.empty() && round < roundsInAFrame; ++round) {
        curl_multi_perform(transfers_, &waiting);
        while (CURLMsg* message = curl_multi_info_read(transfers_, &waiting)) {
            CURL* transfer = message->easy_handle;
            CURLcode result = message->data.result;  // The message ends with the removal.
            Finished finished = std::move(running_.at(transfer).finished);
            Remove(transfer);
            finished(result);
        }
        curl_multi_poll(transfers_, nullptr, 0, patience, &ready);
    }
}

}  // namespace Engine
