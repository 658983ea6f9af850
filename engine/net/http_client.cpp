/*
 * Carries out one HTTP exchange on the calling thread by driving a libcurl multi handle that holds
 * a single transfer. Open puts the transfer in and waits for the first bytes, so it has to come
 * before Read and ReadText. The receiver collects bytes in `arrived`, and Read swaps them out to
 * the caller. Waiting happens in WaitForBytes, which is also where a failure or an abort turns
 * into an exception.
 */
#include "engine/net/http_client.h"

#include "engine/net/curl_handle.h"
#include "engine/net/patience.h"

namespace Engine {

struct HttpClient::State {
    CurlHandle curl;
    Patience patience{curl.Easy()};
    std::string body;  // To send.
    CURLM* transfers = curl_multi_init();
    std::string arrived, handedOut;
    std::optional<CURLcode> result;
    std::atomic<bool> aborted = false;

    explicit State(const HttpRequest& request)
        : curl(request.url, request.certificateHost), body(request.body) {
        curl.Set(CURLOPT_FORBID_REUSE, 1L);
        curl.Set(CURLOPT_FILETIME, 1L);
        curl.AddHeader("Connection: close");
        patience.SetWhole(std::chrono::milliseconds(request.timeout));
        if (request.method != "GET") {
            curl.Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
            // libcurl keeps only this pointer, so the bytes must live in the state as long as the
            // transfer.
            curl.Set(CURLOPT_POSTFIELDS, body.c_str());
            curl.Set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
            // A name without a value takes out the header that libcurl would add by itself.
            curl.AddHeader("Content-Type:");
            curl.AddHeader("Expect:");
        }
        curl.SetReceiver([this](std::string_view block) {
            arrived += block;
            return true;
        });
    }
    ~State() {
        curl_multi_remove_handle(transfers, curl.Easy());
        curl_multi_cleanup(transfers);
    }

    // Until there are bytes of the body, or its end.
    void WaitForBytes() {
        while (arrived.empty() && !result) {
            int running = 0, waiting = 0;
            patience.Poll();
            curl_multi_perform(transfers, &running);
            if (CURLMsg* message = curl_multi_info_read(transfers, &waiting)) result = message->data.result;
            if (aborted) throw Error("the request was aborted");
            if (arrived.empty() && !result) curl_multi_poll(transfers, nullptr, 0, 250, nullptr);
        }
        // Bytes that came before a failure are handed out first; the call after them throws.
        // Nothing there and CURLE_OK means the regular end.
        if (arrived.empty() && result != CURLE_OK) throw Error(curl.ErrorText(*result));
    }
};

HttpClient::HttpClient(const HttpRequest& request) : state_(std::make_unique<State>(request)) {}
HttpClient::~HttpClient() = default;

HttpAnswer HttpClient::Open(std::int64_t from) {
    CurlHandle& curl = state_->curl;
    // An open range: 4000000 becomes "4000000-", from that byte to the end.
    if (from > 0) curl.Set(CURLOPT_RANGE, (std::to_string(from) + '-').c_str());
    curl_multi_add_handle(state_->transfers, curl.Easy());
    state_->patience.Begin();
    state_->WaitForBytes();
    HttpAnswer answer{.status = static_cast<int>(curl.Get<long>(CURLINFO_RESPONSE_CODE)),
                      .length = curl.Get<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T)};
    if (auto time = curl.Get<curl_off_t>(CURLINFO_FILETIME_T); time >= 0) answer.lastModified = time;
    return answer;
}

std::string_view HttpClient::Read() {
    state_->WaitForBytes();
    state_->handedOut.clear();
    // The caller's view points into `handedOut`, which stays untouched while new blocks go to
    // `arrived`.
    std::swap(state_->handedOut, state_->arrived);
    return state_->handedOut;
}

std::string HttpClient::ReadText() {
    constexpr std::size_t most = 16 << 20;
    std::string text;
    for (auto block = Read(); !block.empty(); block = Read()) {
        text += block;
        if (text.size() > most) throw Error("the answer is too long");
    }
    return text;
}

bool HttpClient::CertificateRefused() const { return state_->result == CURLE_PEER_FAILED_VERIFICATION; }

void HttpClient::Abort() {
    // The flag comes before the wake-up, so that the woken loop finds it set.
    state_->aborted = true;
    curl_multi_wakeup(state_->transfers);
}

}  // namespace Engine
