#pragma once

#include <atomic>
#include <cstdint>
#include <ctime>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

struct HttpRequest {
    std::string url;
    std::string method = "GET";
    std::string body;
    int timeout = 0;              // In milliseconds, for the whole exchange; 0 for none.
    std::string certificateHost;  // The name that the server must prove when `url` has a number instead.
};

struct HttpAnswer {
    int status = 0;
    std::int64_t length = -1;  // Of the body that follows, as announced; -1 when it wasn't.
    std::optional<std::time_t> lastModified;
};

// One exchange over a connection of its own that blocks the thread it runs on. Make it on the main thread and
// use it on a worker. Without an answer, or when it breaks off, the calls throw; its status is the caller's
// to judge.
//
//     HttpClient client({.url = address});
//     std::int64_t size = client.Open().length;
//     for (auto block = client.Read(); !block.empty(); block = client.Read()) file.Write(block);
class HttpClient {
public:
    explicit HttpClient(const HttpRequest& request);
    ~HttpClient();

    HttpAnswer Open(std::int64_t from = 0);  // Asks for the bytes from there on, and waits for the first.
    std::string_view Read();                 // What came since, valid until the next call; empty at the end.
    std::string ReadText();                  // All that is still to come, 16 MB at the most.
    void Abort();                            // From any thread; the call that waits throws.
    bool CertificateRefused() const;

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace Engine
