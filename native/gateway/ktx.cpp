#include "native/gateway/ktx.h"

#include <atomic>
#include <fstream>
#include <functional>
#include <list>
#include <mutex>
#include <optional>
#include <thread>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/net/http_client.h"
#include "native/gateway/ktx_missing.h"
#include "native/network/dialer.h"

using Engine::Json;

namespace ktx {
namespace {

constexpr std::int32_t accepted = 1, refused = -1;
constexpr std::int32_t tokenReply = 2;

struct Line {
    std::string address;
    std::uint16_t tcpPort = 0, udpPort = 0;
    std::int64_t isReal = 0;
    std::optional<double> delay;
};

struct Library {
    std::mutex lock;
    std::vector<std::string> gateways;  // Of the last token request: "https://host:port".
    Json reply;                         // The last token.
    std::vector<Line> lines;            // It named these; the first one is in use.
    SwitchDataChannelCallbackFunc onBetterLine = nullptr;
    std::intptr_t betterLineData = 0;

    std::mutex logLock;
    Engine::Path logFile;

    struct Task {
        std::atomic<bool> done = false;
        std::jthread thread;
    };
    std::list<Task> tasks;  // Last, so that they end before what they use.

    void Run(std::function<void(std::stop_token)> work) {
        tasks.remove_if([](const Task& task) { return task.done.load(); });
        Task& task = tasks.emplace_back();
        task.thread = std::jthread([&task, work = std::move(work)](std::stop_token stop) {
            work(stop);
            task.done = true;
        });
    }

    void Log(const std::string& text) {
        std::lock_guard guard(logLock);
        if (logFile.empty()) return;
        std::tm now = Engine::Clock::Local(Engine::Clock::Now());
        char time[32];
        std::strftime(time, sizeof time, "%F %T ", &now);
        std::ofstream(logFile, std::ios::app) << time << text << '\n';
    }
};

Library& TheLibrary() {
    static Library library;
    return library;
}

std::vector<std::string> ReadGateways(const Json& param) {
    std::vector<std::string> gateways;
    std::string scheme = param["use_https"].ToInteger(1) ? "https://" : "http://";
    for (const std::string& line : Engine::Split(Engine::ReadFile(param["conf"].ToText()).value_or(""), "\n"))
        if (line.starts_with("host=")) gateways.push_back(scheme + std::string(Engine::Trim(line.substr(5))));
    return gateways;
}

struct Answer {
    int status = -1;  // Nobody answered.
    std::string body;
};

// A question for the first gateway that can answer it. Made on the main thread, asked on another.
class Question {
public:
    Question(const std::vector<std::string>& gateways, const std::string& path, const std::string& body,
             int timeout) {
        for (const std::string& gateway : gateways)
            clients_.push_back(std::make_unique<Engine::HttpClient>(Engine::HttpRequest{
                .url = gateway + path, .method = "POST", .body = body, .timeout = timeout}));
    }

    Answer Ask(std::stop_token stop) {
        Answer last;
        for (const auto& client : clients_) {
            std::stop_callback abort(stop, [&] { client->Abort(); });
            try {
                last = {client->Open().status, client->ReadText()};  // In this order.
                if (last.status < 400) break;
                Complain(Engine::Format("a gateway is out of order: it answers {0}", last.status));
            } catch (const Engine::Error& error) {
                if (stop.stop_requested()) break;
                Complain(std::string("a gateway doesn't answer: ") + error.what());
            }
        }
        return last;
    }

private:
    // Whoever runs the gateway reads the host's log.
    static void Complain(const std::string& text) {
        Engine::Log::Warning(text);
        TheLibrary().Log(text);
    }

    std::vector<std::unique_ptr<Engine::HttpClient>> clients_;
};

std::vector<Line> ReadLines(const Json& reply) {
    std::vector<Line> lines;
    for (const Json& server : reply["servers"].Items())
        for (const Json& entry : server["s"].Items()) {
            const auto& parts = entry["normal"].Items();
            if (parts.size() < 4) continue;
            auto number = [&](std::size_t i) {
                return Engine::ParseNumber<std::uint16_t>(parts[i].ToText());
            };
            if (number(1) && number(2) && number(3))
                lines.push_back({parts[0].ToText(), *number(1), *number(2), *number(3), {}});
        }
    return lines;
}

// How long a connect to the line takes, in milliseconds.
std::optional<double> Measure(const Line& line, std::stop_token stop) {
    using Clock = std::chrono::steady_clock;
    auto start = Clock::now();
    PNet::Dialer dialer(line.address, line.tcpPort, std::chrono::seconds(2), start);
    auto outcome = PNet::Dialer::Outcome::Waiting;
    while (!stop.stop_requested() && (outcome = dialer.Poll(Clock::now())) == PNet::Dialer::Outcome::Waiting)
        std::this_thread::sleep_for(std::chrono::microseconds(100));
    if (outcome != PNet::Dialer::Outcome::Connected) return std::nullopt;
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

std::optional<double> Average(const Line& line, int times, std::stop_token stop) {
    double sum = 0;
    for (int i = 0; i < times; ++i) {
        auto delay = Measure(line, stop);
        if (!delay) return std::nullopt;
        sum += *delay;
    }
    return sum / times;
}

Json DescribeFastest(const Json& reply, const Line& line) {
    Json place = line.address + ',' + std::to_string(line.tcpPort) + ',' + std::to_string(line.udpPort);
    return Json::Object{{"bsid", reply["bsid"]},  {"ip", reply["ip"]},
                        {"keep_params", ""},      {"op", reply["op"]},
                        {"port", reply["port"]},  {"s", Json::Array{place, Engine::NumberText(*line.delay)}},
                        {"s_type", line.isReal},  {"token", reply["token"]},
                        {"proid", reply["proid"]}};
}

std::uint16_t Milliseconds(double delay) { return static_cast<std::uint16_t>(std::min(delay, 65535.0)); }

}  // namespace

std::int32_t AccessRequest(const char* jsonParam, AccessRequestCallback callback, std::intptr_t userData) {
    Library& library = TheLibrary();
    auto param = Json::Parse(jsonParam);
    auto gateways = param ? ReadGateways(*param) : std::vector<std::string>();
    if (gateways.empty()) {
        library.Log("no gateway to ask for a token");
        return refused;
    }
    param->Remove("conf");
    auto question = std::make_shared<Question>(gateways, "/token", param->Write(),
                                               static_cast<int>((*param)["timeout"].ToInteger(5000)));
    {
        std::lock_guard guard(library.lock);
        library.gateways = gateways;
    }
    library.Run([=, &library](std::stop_token stop) {
        Answer answer = question->Ask(stop);
        if (stop.stop_requested()) return;
        library.Log("token request: " + std::to_string(answer.status));
        if (answer.status != 200) return callback(tokenReply, answer.status, "", userData);
        if (auto reply = Json::Parse(answer.body)) {
            std::lock_guard guard(library.lock);
            library.lines = ReadLines(*reply);
            library.reply = std::move(*reply);
        }
        callback(tokenReply, 0, answer.body.c_str(), userData);
    });
    return accepted;
}

std::int32_t AccessDelay(const char* jsonParam, std::int32_t times, AccessDelayCallback callback,
                         std::intptr_t userData) {
    Library& library = TheLibrary();
    auto param = Json::Parse(jsonParam);
    std::unique_lock guard(library.lock);
    auto sameService = [&](const char* name) { return (*param)[name] == library.reply[name]; };
    if (!param || library.lines.empty() || !sameService("proid") || !sameService("bsid") ||
        !sameService("port"))
        return refused;
    library.Run([=, &library, reply = library.reply, lines = library.lines](std::stop_token stop) mutable {
        const Line* fastest = nullptr;
        for (Line& line : lines) {
            line.delay = Average(line, std::max(times, 1), stop);
            if (line.delay && (!fastest || line.delay < fastest->delay)) fastest = &line;
        }
        if (stop.stop_requested()) return;
        std::unique_lock guard(library.lock);
        library.lines = lines;
        auto onBetterLine = library.onBetterLine;
        auto betterLineData = library.betterLineData;
        guard.unlock();
        if (onBetterLine && fastest && fastest != &lines[0])
            onBetterLine(fastest->address.c_str(), fastest->udpPort, fastest->tcpPort,
                         Milliseconds(*fastest->delay), Milliseconds(lines[0].delay.value_or(65535)),
                         betterLineData);
        callback(fastest ? DescribeFastest(reply, *fastest).Write().c_str() : "{}", userData);
    });
    return accepted;
}

void SetSwitchDataChannelCallback(SwitchDataChannelCallbackFunc callback, std::intptr_t userData) {
    std::lock_guard guard(TheLibrary().lock);
    TheLibrary().onBetterLine = callback;
    TheLibrary().betterLineData = userData;
}

std::int32_t GetDelay(std::int32_t, const char* ip, std::uint16_t, std::uint16_t tcpPort, const char*) {
    std::lock_guard guard(TheLibrary().lock);
    for (const Line& line : TheLibrary().lines)
        if (line.address == ip && line.tcpPort == tcpPort && line.delay) return Milliseconds(*line.delay);
    return -1;
}

std::int32_t HttpSend(const char* data, std::int32_t, std::int32_t) {
    Library& library = TheLibrary();
    std::unique_lock guard(library.lock);
    if (library.gateways.empty()) return refused;
    auto question = std::make_shared<Question>(library.gateways, "/report", data, 5000);
    guard.unlock();
    library.Run([=, &library](std::stop_token stop) {
        library.Log("connection report: " + std::to_string(question->Ask(stop).status));
    });
    return accepted;
}

void SetLogInfo(const char* dir, std::int32_t level) {
    std::lock_guard guard(TheLibrary().logLock);
    TheLibrary().logFile = level == 0 ? Engine::Path() : Engine::Path(dir) / "ktx.log";
    if (level == 0) return;
    std::error_code ignored;
    std::filesystem::create_directories(dir, ignored);
}

std::int32_t AccessDestroy() {
    TheLibrary().tasks.clear();
    return 0;
}

const char* GetKTXVersion() { return "1.0"; }

void Missing(const char* entry) {
    throw Engine::NotImplementedError(std::string("the gateway library has no entry ") + entry);
}

}  // namespace ktx
