/*
 * Implements web requests whose whole course is kept in a shared State. Local addresses are read
 * at once in Begin, while others get a curl handle that either the world's TransferQueue moves on
 * or RunNow performs in place. On both ways Take stores the body in memory or in a file, and End
 * records the error and marks the request done. Options have to be set before sending, because
 * Begin opens the target and the time limits are handed to libcurl when the transfer starts.
 */
#include "engine/net/web_request.h"

#include <algorithm>
#include <fstream>
#include <optional>

#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/net/curl_handle.h"
#include "engine/net/transfer_queue.h"

namespace Engine {

std::string EncodeForm(const std::vector<FormPart>& form) {
    std::vector<std::string> fields;
    for (const FormPart& part : form) fields.push_back(EscapeUrl(part.name) + '=' + EscapeUrl(part.value));
    return Join(fields, "&");
}

// The receiver and the queue's callback hold the plain address of this object, so it must not
// move. Moving a WebRequest passes on only the pointer to it.
struct WebRequest::State : Wait {
    std::string url;
    std::optional<Path> source;  // A file of this device; otherwise there is a transfer.
    std::optional<CurlHandle> transfer;
    std::optional<Patience> patience;
    std::weak_ptr<TransferQueue> queue;
    std::string posted;
    curl_mime* form = nullptr;

    Path target;
    std::ofstream file;
    std::string bytes, error;
    std::int64_t limit = 64 << 20, come = 0;
    int status = 0;
    bool answered = false, done = false;

    explicit State(std::string address, const std::string& host = {})
        : url(std::move(address)), source(Application::FileOf(url)) {
        if (source) return;
        transfer.emplace(url, host);
        patience.emplace(transfer->Easy());
        transfer->SetReceiver([this](std::string_view block) { return Take(block); });
    }
    ~State() override {
        // The transfer leaves the queue first, so that libcurl no longer reads the form or calls
        // the receiver. The curl handle itself goes last, with the members. A finished transfer is
        // no longer in the queue, and Remove then does nothing.
        if (auto running = queue.lock()) running->Remove(transfer->Easy());
        curl_mime_free(form);
    }

    bool Done() override { return done; }

    void Post(std::string body) {
        if (!transfer) return;
        posted = std::move(body);
        transfer->Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(posted.size()));
        // libcurl doesn't copy this body, which is why `posted` keeps it. With the size told, it
        // may contain zero bytes.
        transfer->Set(CURLOPT_POSTFIELDS, posted.c_str());
        transfer->AddHeader("Expect:");  // Servers that don't know the question would cost us a second.
    }

    // A large body that had to move while it grows would hold up a frame.
    void MakeRoom() {
        // Called for the first block, when the headers have been read. The limit caps the
        // announced length, so a huge number doesn't reserve more than may come.
        auto length = transfer ? transfer->Get<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T) : 0;
        if (length > 0 && target.empty()) bytes.reserve(static_cast<std::size_t>(std::min(length, limit)));
    }

    bool Take(std::string_view block) {
        // Exactly `limit` bytes still pass; one more refuses the block. Files of this device are
        // not limited.
        if (transfer && (come += std::ssize(block)) > limit) return false;
        if (bytes.empty()) MakeRoom();
        if (target.empty())
            bytes += block;
        else
            file.write(block.data(), static_cast<std::streamsize>(block.size()));
        return target.empty() || file.good();
    }

    // False when the request ended with it.
    bool Begin() {
        // The target is emptied before an answer comes, and what a failing request has written
        // stays there.
        if (!target.empty()) file.open(target, std::ios::binary | std::ios::trunc);
        if (!target.empty() && !file) return End("can't write " + target.string());
        if (!source) return true;
        auto read = ReadFile(*source);
        if (!read) return End("can't read " + url);
        if (!Take(*read)) return End("can't write " + target.string());
        answered = true;
        status = 200;
        return End("");
    }

    void Finish(CURLcode result) {
        answered = result == CURLE_OK;
        status = static_cast<int>(transfer->Get<long>(CURLINFO_RESPONSE_CODE));
        // The limit is asked first, because libcurl would only report that the receiver refused a
        // block. A 404 counts as answered: its body stays, and the error is the status line.
        End(come > limit    ? "the answer is too long"
            : !answered     ? transfer->ErrorText(result)
            : status >= 400 ? transfer->StatusLine()
                            : "");
    }

    bool End(std::string why) {
        error = std::move(why);
        file.close();
        done = true;
        return false;
    }
};

WebRequest::WebRequest(std::shared_ptr<State> state) : state_(std::move(state)) {}
WebRequest::WebRequest(WebRequest&&) noexcept = default;
WebRequest& WebRequest::operator=(WebRequest&&) noexcept = default;
WebRequest::~WebRequest() = default;

WebRequest WebRequest::Get(std::string url) { return WebRequest(std::make_shared<State>(std::move(url))); }

WebRequest WebRequest::GetFrom(const ServerAddress& address) {
    return WebRequest(std::make_shared<State>(address.url, address.host));
}

WebRequest WebRequest::Post(std::string url, std::string body, std::string contentType) {
    WebRequest request = Get(std::move(url));
    request.state_->Post(std::move(body));
    request.SetHeader("Content-Type", contentType);
    return request;
}

WebRequest WebRequest::PostForm(std::string url, std::vector<FormPart> form) {
    WebRequest request = Get(std::move(url));
    State& state = *request.state_;
    if (!state.transfer) return request;
    CurlHandle& transfer = *state.transfer;
    // An empty form counts as plain too and posts an empty body. The content type is left to
    // libcurl, which names URL-encoded fields by itself.
    if (std::ranges::all_of(form, [](const FormPart& part) { return part.fileName.empty(); })) {
        state.Post(EncodeForm(form));
        return request;
    }
    // libcurl doesn't take over the form; the state frees it.
    state.form = curl_mime_init(transfer.Easy());
    for (const FormPart& part : form) {
        curl_mimepart* added = curl_mime_addpart(state.form);
        curl_mime_name(added, part.name.c_str());
        // The data is copied, so `form` may end with this function.
        curl_mime_data(added, part.value.data(), part.value.size());
        if (!part.fileName.empty()) curl_mime_filename(added, part.fileName.c_str());
        if (!part.contentType.empty()) curl_mime_type(added, part.contentType.c_str());
    }
    transfer.Set(CURLOPT_MIMEPOST, state.form);
    transfer.AddHeader("Expect:");
    return request;
}

void WebRequest::SetHeader(const std::string& name, const std::string& value) {
    if (state_->transfer) state_->transfer->AddHeader(name + ": " + value);
}
void WebRequest::SetTimeout(int seconds) {
    if (state_->patience) state_->patience->SetWhole(std::chrono::seconds(seconds));
}
void WebRequest::SendOnce(int secondsToConnect) {
    if (!state_->transfer) return;
    state_->transfer->Set(CURLOPT_FRESH_CONNECT, 1L);
    // Only the time to connect changes here. SetPatience sets it as well, so the later of the two
    // calls wins.
    state_->patience->toConnect = std::chrono::seconds(secondsToConnect);
}
void WebRequest::SetPatience(int seconds) {
    if (state_->patience)
        state_->patience->toConnect = state_->patience->silence = std::chrono::seconds(seconds);
}
void WebRequest::SetLimit(std::int64_t bytes) { state_->limit = bytes; }
void WebRequest::SaveTo(const Path& file) {
    state_->target = file;
    // Replaces an earlier limit; a SetLimit of one's own has to follow SaveTo.
    SetLimit(std::int64_t{2} << 30);
}

Wait& WebRequest::Send() {
    State& state = *state_;
    // A local file, or a target that can't be written, is done here already, and the caller has
    // nothing to wait for.
    if (!state.Begin()) return state;
    auto queue = TransferQueue::Current();
    // Held weakly: a request may outlive its world, whose queue has then dropped the transfer.
    state.queue = queue;
    queue->Add(state.transfer->Easy(), *state.patience, [&state](CURLcode result) { state.Finish(result); });
    return state;
}

void WebRequest::RunNow() {
    if (!state_->Begin()) return;
    state_->patience->Begin();
    state_->Finish(curl_easy_perform(state_->transfer->Easy()));
}

bool WebRequest::Settle(int milliseconds) {
    constexpr int step = 10;
    auto queue = state_->queue.lock();
    // This polls the shared queue, so other requests move on and finish here too. The time is
    // counted in steps: 25 ms allow three polls.
    for (int left = milliseconds; queue && !Done() && left > 0; left -= step) queue->Poll(step);
    return Done();
}

bool WebRequest::Done() const { return state_->done; }

float WebRequest::Progress() const {
    // A failed request also counts as complete.
    if (state_->done) return 1;
    if (!state_->transfer) return 0;
    auto all = state_->transfer->Get<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T);
    auto come = state_->transfer->Get<curl_off_t>(CURLINFO_SIZE_DOWNLOAD_T);
    // The length is -1 when the server didn't announce it, and progress then stays at 0 until the
    // end.
    return all > 0 ? static_cast<float>(come) / static_cast<float>(all) : 0;
}

bool WebRequest::IsNetworkError() const { return state_->done && !state_->answered; }
bool WebRequest::IsHttpError() const { return state_->answered && state_->status >= 400; }
const std::string& WebRequest::Error() const { return state_->error; }
bool WebRequest::Reached() const {
    return state_->transfer && state_->transfer->Get<long>(CURLINFO_REQUEST_SIZE) > 0;
}
// An answer that broke off may have left a code in the state, but it reads as 0 here.
int WebRequest::Status() const { return state_->answered ? state_->status : 0; }
const std::string& WebRequest::Url() const { return state_->url; }
const std::string& WebRequest::Bytes() const { return state_->bytes; }
std::map<std::string, std::string> WebRequest::Headers() const {
    return state_->transfer ? state_->transfer->Headers() : std::map<std::string, std::string>();
}

}  // namespace Engine
