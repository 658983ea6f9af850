/*
 * Sets up one libcurl transfer and filters what comes back. The constructor fixes the options and
 * the routes from the settings; during the transfer curl calls TakeHeadLine for each line of a
 * head and TakeBody for each block of the body. A head that names a packing makes Unpack put an
 * unpacker between TakeBody and the receiver, or note a problem that stops the body. ErrorText
 * reports that problem before curl's own error.
 */
#include "engine/net/curl_handle.h"

#include <algorithm>
#include <memory>

#include "engine/base/files.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/net/net_settings.h"

namespace Engine {

const SettingsGroup<NetSettings> net("net", Gaps::Allowed);

namespace {

// curl heeds this limit only together with CURLOPT_LOW_SPEED_TIME.
constexpr long leastSpeed = 100;  // In bytes a second. Slower servers count as silent.

struct Address {
    std::unique_ptr<CURLU, void (*)(CURLU*)> parts{curl_url(), curl_url_cleanup};

    explicit Address(const std::string& url) {
        curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), CURLU_NON_SUPPORT_SCHEME);
    }
    std::string Read(CURLUPart part) const {
        char* text = nullptr;
        // A URL without a port gives that of its scheme, such as 443 for https; a part that is
        // missing gives an empty string.
        if (curl_url_get(parts.get(), part, &text, CURLU_DEFAULT_PORT) != CURLUE_OK) return "";
        std::string result = text;
        curl_free(text);
        return result;
    }
    void SetHost(const std::string& host) {
        curl_url_set(parts.get(), CURLUPART_HOST, host.c_str(), 0);
        curl_url_set(parts.get(), CURLUPART_PORT, Read(CURLUPART_PORT).c_str(), 0);
    }
};

// A bad socket makes curl give up the connection before anything is sent.
curl_socket_t OpenNothing(void*, curlsocktype, curl_sockaddr*) { return CURL_SOCKET_BAD; }

}  // namespace

CurlHandle::CurlHandle(const std::string& url, const std::string& certificateHost) : easy_(curl_easy_init()) {
    if (!easy_) throw Error("the HTTP library doesn't start");
    Set(CURLOPT_URL, url.c_str());
    Set(CURLOPT_ERRORBUFFER, error_);
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_QUICK_EXIT, 1L);  // Or whoever lets a request go waits for a silent name server.
    // Guards before web servers refuse a request that names no program.
    Set(CURLOPT_USERAGENT, (Application::Identifier() + '/' + Application::Version()).c_str());
    Set(CURLOPT_PROXY, "");
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_FOLLOWLOCATION, 1L);
    Set(CURLOPT_MAXREDIRS, 30L);
    Set(CURLOPT_ACCEPT_ENCODING, "identity");
    Set(CURLOPT_HTTP_CONTENT_DECODING, 0L);  // The library refuses encodings that it doesn't know.
    Set(CURLOPT_HEADERDATA, this);
    // The + makes a plain function pointer of the lambda, which a variadic C call like
    // curl_easy_setopt needs.
    Set(
        CURLOPT_HEADERFUNCTION, +[](char* line, std::size_t, std::size_t count, CurlHandle* self) {
            self->TakeHeadLine({line, count});
            return count;
        });
    Set(CURLOPT_WRITEDATA, this);
    // Taking fewer bytes than came makes curl break off the transfer.
    Set(
        CURLOPT_WRITEFUNCTION, +[](char* bytes, std::size_t, std::size_t count, CurlHandle* self) {
            return self->TakeBody({bytes, count}) ? count : 0;
        });
    Set(CURLOPT_BUFFERSIZE, 512L * 1024);
    Set(CURLOPT_LOW_SPEED_LIMIT, leastSpeed);
    if (Application::Network() == Reachability::None) {
        Set(CURLOPT_OPENSOCKETFUNCTION, OpenNothing);
        routes_ = curl_slist_append(routes_, "::127.0.0.1:");  // Or this machine would look names up.
    }

    for (const auto& [told, real] : net->hosts)
        routes_ = curl_slist_append(routes_, (told + ':' + real).c_str());
    // The URL gets the name so that curl checks the certificate against it, and a route leads the
    // name back to the number. For number N, name s and https, told is N:443 and the route is
    // s:443:N:443. Routes for the number no longer match the new host, so net->hosts is asked
    // here.
    if (!certificateHost.empty()) {
        Address address(url);
        std::string port = address.Read(CURLUPART_PORT), told = address.Read(CURLUPART_HOST) + ':' + port;
        auto led = net->hosts.find(told);
        std::string real = led == net->hosts.end() ? told : led->second;
        address.SetHost(certificateHost);
        Set(CURLOPT_URL, address.Read(CURLUPART_URL).c_str());
        curl_slist* own = curl_slist_append(nullptr, (certificateHost + ':' + port + ':' + real).c_str());
        own->next = routes_;  // The first one that fits counts.
        routes_ = own;
    }
    Set(CURLOPT_CONNECT_TO, routes_);
    if (!net->authority.empty()) Set(CURLOPT_CAINFO, net->authority.c_str());
}

CurlHandle::~CurlHandle() {
    // The transfer still points to the lists, so it goes first.
    curl_easy_cleanup(easy_);
    curl_slist_free_all(ownHeaders_);
    curl_slist_free_all(routes_);
}

void CurlHandle::AddHeader(const std::string& line) {
    ownHeaders_ = curl_slist_append(ownHeaders_, line.c_str());
    Set(CURLOPT_HTTPHEADER, ownHeaders_);
}

void CurlHandle::TakeHeadLine(std::string_view line) {
    if (line.starts_with("HTTP/")) {  // What came before only led here.
        headers_.clear();
        statusLine_ = Trim(line);
        problem_.clear();
        unpacker_.reset();
    } else if (auto colon = line.find(':'); colon != line.npos) {
        std::string name = ToLower(line.substr(0, colon)), value(Trim(line.substr(colon + 1)));
        if (name == "content-encoding" || name == "transfer-encoding") Unpack(value);
        // A name that comes again in the same head keeps its last value.
        headers_[name] = value;
    }
}

// Some servers compress their answers though nobody asked them to. Others call plain ones "UTF-8" or what
// they like.
void CurlHandle::Unpack(const std::string& encodings) {
    for (const std::string& part : Split(ToLower(encodings), ",")) {
        const std::string_view encoding = Trim(part);
        const bool isGzip = encoding == "gzip" || encoding == "x-gzip", isDeflate = encoding == "deflate";
        // Only one layer can be undone: the second one in "gzip, deflate" lands in the next
        // branch, while a name like chunked passes. The unpacker gets receiver_ here, so
        // SetReceiver must come before the transfer.
        if ((isGzip || isDeflate) && !unpacker_)
            unpacker_.emplace(isGzip ? Packing::Gzip : Packing::Deflate, receiver_);
        else if (isGzip || isDeflate || encoding == "br" || encoding == "zstd")
            problem_ = "the answer can't be unpacked: " + encodings;
    }
}

bool CurlHandle::TakeBody(std::string_view block) {
    if (!problem_.empty()) return false;
    const bool goesOn = unpacker_ ? unpacker_->Take(block) : receiver_(block);
    // Noted so that ErrorText can name the cause and later blocks are refused.
    if (unpacker_ && unpacker_->Damaged()) problem_ = "the packed answer is damaged";
    return goesOn;
}

std::string CurlHandle::ErrorText(CURLcode code) const {
    // For a body refused here, curl itself would report only a failed write.
    if (!problem_.empty()) return problem_;
    return code == CURLE_OK ? "" : error_[0] ? error_ : curl_easy_strerror(code);
}

}  // namespace Engine
