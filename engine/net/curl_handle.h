#pragma once

#include <curl/curl.h>

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/error.h"
#include "engine/net/unpacker.h"

namespace Engine {

// A transfer set up the way every request leaves this machine: straight to the server, and with the addresses
// that the settings lead elsewhere. "net.hosts" holds "told host:port" -> "host:port", and "net.authority" is
// the file of a certificate authority of our own. A device without a network reaches nobody. Made on the main
// thread, because it reads the settings.
class CurlHandle {
public:
    // `certificateHost` is the name that the server must prove when the address holds only a number.
    explicit CurlHandle(const std::string& url, const std::string& certificateHost = {});
    CurlHandle(const CurlHandle&) = delete;
    ~CurlHandle();

    void Set(CURLoption option, auto value) {
        if (curl_easy_setopt(easy_, option, value) != CURLE_OK)
            throw Error("this build of the HTTP library lacks option " + std::to_string(option));
    }
    template <class T>
    T Get(CURLINFO fact) const {
        T value{};
        curl_easy_getinfo(easy_, fact, &value);
        return value;
    }
    void AddHeader(const std::string& line);  // "Name: value"
    void SetReceiver(BodyReceiver receiver) { receiver_ = std::move(receiver); }

    // Of the last answer's head.
    const std::string& StatusLine() const { return statusLine_; }
    const std::map<std::string, std::string>& Headers() const { return headers_; }  // Names in lower case.

    CURL* Easy() const { return easy_; }
    std::string ErrorText(CURLcode code) const;

private:
    void TakeHeadLine(std::string_view line);
    void Unpack(const std::string& encodings);
    bool TakeBody(std::string_view block);

    CURL* easy_;
    curl_slist *ownHeaders_ = nullptr, *routes_ = nullptr;
    BodyReceiver receiver_;
    std::optional<Unpacker> unpacker_;  // For a body that the server compressed.
    std::string problem_;               // Of the body.
    std::string statusLine_;
    std::map<std::string, std::string> headers_;
    char error_[CURL_ERROR_SIZE] = {};
};

}  // namespace Engine
