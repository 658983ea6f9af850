#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/files.h"
#include "tools/http_server/certificate_authority.h"

namespace Tools {

struct FormField {
    std::string name, value;
    std::string fileName, contentType;  // Of a file in a multipart form.
};

// What a client asked.
struct HttpCall {
    std::string method;
    std::string path;                            // Decoded, without the query.
    std::string target;                          // As it was sent.
    std::map<std::string, std::string> headers;  // Names in lower case.
    std::string body;
    std::vector<FormField> query;
    std::vector<FormField> form;  // Of a URL-encoded or multipart body.

    std::string Header(const std::string& name) const;
    std::string Field(std::string_view name) const;  // From the form or the query; empty without one.
};

// What it gets.
struct HttpAnswer {
    int status = 200;
    std::string body;
    std::string type = "text/plain";
    std::map<std::string, std::string> headers = {};
    std::chrono::milliseconds delay{0};  // Before the answer begins.
    std::chrono::milliseconds pause{0};  // Before each piece of the body.
    std::size_t piece = 64 << 10;
    std::optional<std::size_t> cutAt = {};  // The connection breaks off after so many bytes.
    bool announceLength = true;
    bool acceptRanges = true;
};

// A web server on a free port of this machine, for tests and local services. It answers from threads of its
// own, so what a handler touches needs a lock.
class HttpServer {
public:
    using Handler = std::function<HttpAnswer(const HttpCall&)>;

    HttpServer();
    explicit HttpServer(const Certificate& certificate);  // Speaks TLS.
    ~HttpServer();

    std::string Address() const;  // "127.0.0.1:41234"
    std::string Url(std::string_view path) const;

    // One answer after the other; the last one stays. A path that ends in '/' stands for all below it, and
    // the longest one that fits counts. What has no answer is 404.
    void Answer(const std::string& path, std::vector<HttpAnswer> answers);
    void Answer(const std::string& path, std::string body) { Answer(path, {{.body = std::move(body)}}); }
    void Answer(const std::string& path, Handler handler);
    void AnswerFrom(const std::string& path, const Engine::Path& folder);

    std::vector<HttpCall> Calls() const;
    std::vector<std::string> Paths() const;  // Of the calls, in order.

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace Tools
