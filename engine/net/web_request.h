#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/files.h"
#include "engine/scene/routine.h"

namespace Engine {

// A part of a form: a plain field, or a file when it has a file name.
struct FormPart {
    std::string name;
    std::string value;
    std::string fileName;
    std::string contentType;
};

// An address to ask. With a `host` it has the number of the server in place of that name, which the server
// must prove all the same.
struct ServerAddress {
    std::string url;
    std::string host = {};
};

std::string EncodeForm(const std::vector<FormPart>& form);  // "name=value&other=value", escaped.

// One request over HTTP, or a read of a "file://" or "jar:file://" address. It moves on once a frame and a
// routine can wait for it. Letting it go aborts it.
//
//     WebRequest request = WebRequest::Get(address);
//     co_await request.Send();
//     if (!request.Failed()) Use(request.Bytes());
class WebRequest {
public:
    static WebRequest Get(std::string url);
    static WebRequest GetFrom(const ServerAddress& address);
    static WebRequest Post(std::string url, std::string body, std::string contentType);
    // URL-encoded, or multipart when a part is a file.
    static WebRequest PostForm(std::string url, std::vector<FormPart> form);
    WebRequest(WebRequest&&) noexcept;
    WebRequest& operator=(WebRequest&&) noexcept;
    ~WebRequest();

    void SetHeader(const std::string& name, const std::string& value);
    void SetTimeout(int seconds);  // For the whole request; 0 for none.
    // For what must not be done twice: it goes out over a connection of its own, for which there is so much
    // time, because over one that broke the library would send it again by itself.
    void SendOnce(int secondsToConnect);
    void SetPatience(int seconds);      // How long the server may fall silent; half a minute otherwise.
    void SetLimit(std::int64_t bytes);  // A longer body fails; otherwise 64 MB, or 2 GB for a file.
    void SaveTo(const Path& file);      // The body goes to the file and not into memory.

    Wait& Send();
    void RunNow();  // Sends and blocks until it is done; for packaged files, never for a server.
    // Blocks until it is done or the time is up, and tells whether it is done; for the last moment of a game,
    // when no further frame comes.
    bool Settle(int milliseconds);

    bool Done() const;
    float Progress() const;
    bool IsNetworkError() const;  // No answer came.
    bool IsHttpError() const;     // The answer's status is 400 or more.
    bool Failed() const { return IsNetworkError() || IsHttpError(); }
    const std::string& Error() const;  // Empty when it went well.
    bool Reached() const;              // A server got it, though perhaps no answer came.
    int Status() const;                // 0 without an answer.
    const std::string& Url() const;
    const std::string& Bytes() const;
    std::map<std::string, std::string> Headers() const;  // Names in lower case.

private:
    struct State;
    explicit WebRequest(std::shared_ptr<State> state);
    std::shared_ptr<State> state_;
};

}  // namespace Engine
