/*
 * Runs an httplib server on a thread of its own and answers from handlers that can be set while it
 * runs. A request is described as an HttpCall, with its query and form decoded, then recorded,
 * matched to a handler by its path and answered in pieces that can be delayed, cut off or begun at
 * an offset. State holds all of this; its lock guards the handlers, the recorded calls and the
 * stop flag, which request threads share with the owner's. Destruction wakes sleeping answers
 * before it joins the thread.
 */
#include "tools/http_server/http_server.h"

#include <httplib.h>
#include <openssl/pem.h>

#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/base/error.h"
#include "engine/base/text.h"

namespace Tools {
namespace {

// Splits before it decodes, so an escaped "&" or "=" stays inside its value. "a=1+2&b" gives a
// with "1 2" and b with an empty value.
std::vector<FormField> ReadEncoded(std::string_view text) {
    std::vector<FormField> fields;
    if (text.empty()) return fields;
    for (const std::string& pair : Engine::Split(text, "&")) {
        auto equals = pair.find('=');
        auto decode = [](const std::string& part) { return httplib::detail::decode_url(part, true); };
        // Without "=", equals is npos and the first substr takes the whole pair as the name.
        fields.push_back(
            {decode(pair.substr(0, equals)), equals == pair.npos ? "" : decode(pair.substr(equals + 1))});
    }
    return fields;
}

// The value of `name="..."` in a header line.
std::string Quoted(const std::string& line, const std::string& name) {
    // The space in front keeps a search for name from matching inside filename="...".
    auto start = line.find(' ' + name + "=\"");
    if (start == line.npos) return "";
    // Steps over the space, the name, "=" and the opening quote: 4 + 3 = 7 characters for name.
    start += name.size() + 3;
    return line.substr(start, line.find('"', start) - start);
}

// Returns no fields when the type names no boundary. Parts without a blank line after their
// headers are left out.
std::vector<FormField> ReadMultipart(const std::string& body, const std::string& contentType) {
    std::vector<FormField> fields;
    auto start = contentType.find("boundary=");
    if (start == contentType.npos) return fields;
    start += 9;
    std::string boundary = "--" + contentType.substr(start, contentType.find(';', start) - start);
    // A boundary counts only at the start of a line. The first one opens the body with no line
    // break before it, so one is put there to make it match like the others.
    auto parts = Engine::Split("\r\n" + body, "\r\n" + boundary);
    // The first piece is what precedes the first boundary and the last is what follows the closing
    // one, so neither is a field.
    for (std::size_t i = 1; i + 1 < parts.size(); ++i) {
        auto head = parts[i].find("\r\n\r\n");
        if (head == parts[i].npos) continue;
        FormField& field = fields.emplace_back();
        field.value = parts[i].substr(head + 4);
        for (const std::string& line : Engine::Split(parts[i].substr(0, head), "\r\n")) {
            if (line.starts_with("Content-Disposition:")) {
                field.name = Quoted(line, "name");
                field.fileName = Quoted(line, "filename");
            } else if (line.starts_with("Content-Type: ")) {
                field.contentType = line.substr(14);
            }
        }
    }
    return fields;
}

// Header names are lowered here, which HttpCall::Header relies on. If a header comes twice, the
// later value replaces the earlier one.
HttpCall Describe(const httplib::Request& request) {
    HttpCall call{.method = request.method, .path = request.path, .target = request.target};
    for (const auto& [name, value] : request.headers) call.headers[Engine::ToLower(name)] = value;
    // Takes the query from the raw target, as ReadEncoded does the decoding itself.
    if (auto mark = call.target.find('?'); mark != call.target.npos)
        call.query = ReadEncoded(std::string_view(call.target).substr(mark + 1));
    return call;
}

// The BIO reads pem in place, so the text must outlive the call. The caller owns the result, which
// is null if the text can't be read.
template <class T, class Read>
T* ReadPem(const std::string& pem, Read read) {
    std::unique_ptr<BIO, int (*)(BIO*)> text(BIO_new_mem_buf(pem.data(), static_cast<int>(pem.size())),
                                             BIO_free);
    return read(text.get(), nullptr, nullptr, nullptr);
}

std::unique_ptr<httplib::Server> MakeSecure(const Certificate& certificate) {
    X509* page = ReadPem<X509>(certificate.certificate, PEM_read_bio_X509);
    EVP_PKEY* key = ReadPem<EVP_PKEY>(certificate.key, PEM_read_bio_PrivateKey);
    auto server = std::make_unique<httplib::SSLServer>(page, key);
    // The server's TLS context holds references of its own, so these are given back here.
    X509_free(page);
    EVP_PKEY_free(key);
    // The library may hold up a thread for 100 ms after each answer, to part from the client in good form.
    server->new_task_queue = [] { return new httplib::ThreadPool(24); };
    return server;
}

}  // namespace

// Takes the name in lower case, since the keys were lowered and the search is exact.
std::string HttpCall::Header(const std::string& name) const {
    auto found = headers.find(name);
    return found == headers.end() ? "" : found->second;
}

// The form goes before the query, and the first field of that name wins.
std::string HttpCall::Field(std::string_view name) const {
    for (const auto* fields : {&form, &query})
        for (const FormField& field : *fields)
            if (field.name == name) return field.value;
    return "";
}

// The request handlers and the thread capture this, so a State must stay at one address;
// HttpServer holds it by pointer.
struct HttpServer::State {
    std::string scheme;
    std::unique_ptr<httplib::Server> server;
    int port = 0;
    std::thread thread;

    mutable std::mutex lock;
    std::condition_variable stopped;
    bool stopping = false;
    std::map<std::string, Handler> handlers;
    std::vector<HttpCall> calls;

    State(std::string scheme, std::unique_ptr<httplib::Server> made)
        : scheme(std::move(scheme)), server(std::move(made)) {
        auto plain = [this](const httplib::Request& request, httplib::Response& response) {
            Reply(request, Describe(request), response);
        };
        auto withBody = [this](const httplib::Request& request, httplib::Response& response,
                               const httplib::ContentReader& read) {
            HttpCall call = Describe(request);
            // Without the header the library leaves a form's body as it came.
            const_cast<httplib::Request&>(request).headers.erase("Content-Type");
            // Gathers the whole body first, because the form can only be split once it is
            // complete.
            read([&](const char* bytes, std::size_t count) {
                call.body.append(bytes, count);
                return true;
            });
            std::string type = call.Header("content-type");
            if (type.starts_with("multipart/form-data"))
                call.form = ReadMultipart(call.body, type);
            else if (type.starts_with("application/x-www-form-urlencoded"))
                call.form = ReadEncoded(call.body);
            Reply(request, std::move(call), response);
        };
        server->Get(".*", plain).Post(".*", withBody).Put(".*", withBody).Delete(".*", withBody);
        server->set_tcp_nodelay(true);        // Or an answer in two pieces may take 40 ms.
        server->set_keep_alive_max_count(1);  // An idle connection would hold up the end of the server.
        // Binding before the thread starts makes the port known as soon as the constructor
        // returns.
        port = server->bind_to_any_port("127.0.0.1");
        if (port <= 0) throw Engine::Error("no free port for a local server");
        // The wait below also matters for the end: stop() does nothing to a server that isn't
        // running yet, and join would then wait for good.
        thread = std::thread([this] { server->listen_after_bind(); });
        while (!server->is_running()) std::this_thread::yield();
    }

    ~State() {
        {
            // Set under the lock, so that a Sleep between its check and its wait can't miss the
            // wake-up.
            std::lock_guard guard(lock);
            stopping = true;
        }
        stopped.notify_all();
        // Comes after the wake-up, so that join needn't sit out the delays of answers still under
        // way.
        server->stop();
        thread.join();
    }

    // Gives up the lock while it waits, so other requests go on, and returns early when the server
    // stops.
    void Sleep(std::chrono::milliseconds time) {
        std::unique_lock guard(lock);
        if (time.count() > 0) stopped.wait_for(guard, time, [this] { return stopping; });
    }

    // Goes from the full path up through its folders: "/a/b" tries "/a/b", "/a/" and "/", then
    // falls back to 404. Returns a copy of the handler, so it can run after the lock is released.
    Handler FindHandler(const std::string& path) const {
        std::lock_guard guard(lock);
        for (std::string place = path; !place.empty();) {
            if (auto found = handlers.find(place); found != handlers.end()) return found->second;
            if (place.back() == '/') place.pop_back();
            place.resize(place.rfind('/') + 1);
        }
        return [](const HttpCall&) { return HttpAnswer{.status = 404, .body = "not here"}; };
    }

    void Reply(const httplib::Request& request, HttpCall call, httplib::Response& response) {
        {
            // Recorded before the handler runs, so Calls also shows requests whose answer is still
            // on its way.
            std::lock_guard guard(lock);
            calls.push_back(call);
        }
        // Runs without the lock, so a handler may itself call Calls or Answer, and a slow one
        // doesn't hold up others.
        HttpAnswer answer = FindHandler(call.path)(call);
        Sleep(answer.delay);
        response.status = answer.status;
        for (const auto& [name, value] : answer.headers) response.set_header(name, value);

        // The library asks for the body after Reply has returned, so the providers share ownership
        // of it.
        auto body = std::make_shared<const std::string>(std::move(answer.body));
        std::size_t first = 0;
        const_cast<httplib::Request&>(request).ranges.clear();  // One open range is all we serve.
        if (std::string range = call.Header("range"); answer.acceptRanges && range.starts_with("bytes=")) {
            // stoull stops at the dash: "bytes=100-" on a body of 250 bytes starts at 100 and is
            // announced as "bytes 100-249/250". A start of 250 or more gets 416.
            first = std::stoull(range.substr(6));
            std::string size = std::to_string(body->size());
            if (first >= body->size()) {
                response.status = 416;
                response.set_header("Content-Range", "bytes */" + size);
                return;
            }
            response.status = 206;
            response.set_header("Content-Range", "bytes " + std::to_string(first) + '-' +
                                                     std::to_string(body->size() - 1) + '/' + size);
        }
        // The next piece of the body from a place on; false breaks the connection.
        auto send = [this, body, first, cut = answer.cutAt, pause = answer.pause, piece = answer.piece](
                        std::size_t offset, httplib::DataSink& sink) {
            Sleep(pause);
            // offset counts from the start of this answer, so first is added to find the place in
            // the body. With nothing left this is an empty view.
            std::string_view rest = std::string_view(*body).substr(first + offset, piece);
            // The cut counts bytes sent, not places in the body. With pieces of 65536 and a cut at
            // 100000, the second piece shrinks to 34464 and the third call finds nothing to send
            // and breaks off.
            if (cut && offset + rest.size() > *cut) rest = rest.substr(0, *cut - offset);
            bool whole = first + offset == body->size();
            if (rest.empty() && !whole) return false;
            // A chunked answer has no length, so the client learns of its end only through done().
            if (whole) sink.done();
            return whole || sink.write(rest.data(), rest.size());
        };
        // With a length announced, a client can tell that a cut answer is short. An empty body
        // goes out as plain content, and without a length the answer is chunked.
        if (answer.announceLength && first < body->size())
            response.set_content_provider(body->size() - first, answer.type,
                                          [send](std::size_t offset, std::size_t, httplib::DataSink& sink) {
                                              return send(offset, sink);
                                          });
        else if (answer.announceLength)
            response.set_content("", answer.type);
        else
            response.set_chunked_content_provider(answer.type, send);
    }
};

HttpServer::HttpServer() : state_(std::make_unique<State>("http", std::make_unique<httplib::Server>())) {}
HttpServer::HttpServer(const Certificate& certificate)
    : state_(std::make_unique<State>("https", MakeSecure(certificate))) {}
HttpServer::~HttpServer() = default;

std::string HttpServer::Address() const { return "127.0.0.1:" + std::to_string(state_->port); }
std::string HttpServer::Url(std::string_view path) const {
    return state_->scheme + "://" + Address() + std::string(path);
}

void HttpServer::Answer(const std::string& path, Handler handler) {
    std::lock_guard guard(state_->lock);
    state_->handlers[path] = std::move(handler);
}

void HttpServer::Answer(const std::string& path, std::vector<HttpAnswer> answers) {
    // FindHandler copies the handler for each request, so the counter lives outside it; a counter
    // inside would start again with every copy.
    auto next = std::make_shared<std::atomic<std::size_t>>(0);
    Answer(path, [answers = std::move(answers), next](const HttpCall&) {
        // Three answers are given as 0, 1, 2, 2 and so on. The list must not be empty, or size() -
        // 1 wraps around.
        return answers[std::min(next->fetch_add(1), answers.size() - 1)];
    });
}

void HttpServer::AnswerFrom(const std::string& path, const Engine::Path& folder) {
    Answer(path, [path, folder](const HttpCall& call) {
        // What follows the registered path is looked up in the folder: under "/files/", a call for
        // "/files/a/b.txt" asks for "a/b.txt". The file is read anew for each call, so changes
        // show at once.
        auto file = Engine::PathInside(folder, std::string_view(call.path).substr(path.size()));
        auto bytes = file ? Engine::ReadFile(*file) : std::nullopt;
        if (!bytes) return HttpAnswer{.status = 404, .body = "not here"};
        return HttpAnswer{.body = std::move(*bytes), .type = "application/octet-stream"};
    });
}

// Hands out a copy, as request threads may add calls at any time.
std::vector<HttpCall> HttpServer::Calls() const {
    std::lock_guard guard(state_->lock);
    return state_->calls;
}

std::vector<std::string> HttpServer::Paths() const {
    std::vector<std::string> paths;
    for (const HttpCall& call : Calls()) paths.push_back(call.path);
    return paths;
}

}  // namespace Tools
