#include "native/crashes/reporter.h"

#include <algorithm>
#include <bit>
#include <csignal>
#include <deque>
#include <map>

#include "engine/base/clock.h"
#include "engine/base/json.h"
#include "engine/base/lasting.h"
#include "engine/base/log.h"
#include "engine/base/worker.h"
#include "engine/device/application.h"
#include "engine/net/http_client.h"
#include "native/bridge/java.h"
#include "native/crashes/signals.h"

namespace Crashes {
namespace {

using Engine::Json;

constexpr int mostRecords = 50;  // A game with an error in each frame fills no phone.

// The same error comes at other times, in other frames and for other players.
std::string WithoutNumbers(std::string error) {
    std::erase_if(error, [](char letter) { return letter >= '0' && letter <= '9'; });
    return error;
}

std::int64_t Milliseconds() {
    return std::chrono::duration_cast<std::chrono::milliseconds>(Engine::Clock::Now().time_since_epoch())
        .count();
}

// One run of the game.
class Reporter {
public:
    explicit Reporter(const std::string& facts) : facts_(facts), told_(Json::Parse(facts).value_or(Json())) {
        ForgetOldRecords();
        TellAbout(facts_);
        CatchCrashes(told_["enable_crash_capture"].ToText() == "1");
    }
    ~Reporter() {
        StopCatching();
        for (const auto& client : clients_) client->Abort();  // A silent collector doesn't hold up the end.
    }

    void CatchCrashes(bool wanted) {
        if (!wanted) return StopCatching();
        try {
            CatchSignals(Folder() / ("crash-" + std::to_string(Milliseconds()) + ".txt"));
        } catch (const std::exception& full) {  // The game goes on without.
            Engine::Log::Warning(full.what());
        }
    }

    void SetAccount(const std::string& account) {
        account_ = account;
        TellAbout(facts_ + '\n' + account_);
    }

    // An error that comes again is counted in its record, whenever that has doubled.
    void KeepError(const std::string& error) {
        KnownError& known = Know(WithoutNumbers(error));
        if (!std::has_single_bit(++known.times)) return;
        std::string text = facts_ + '\n' + account_ + '\n' + error;
        if (known.times > 1) text += "\nat least " + std::to_string(known.times) + " times";
        writer_.Add([file = known.record, text] {
            try {
                Engine::ReplaceFile(file, text, Engine::Readers::OwnerOnly);
            } catch (const Engine::Error& full) {
                Engine::Log::Warning(full.what());
            }
        });
    }

    bool SendRecords() {
        std::vector<Engine::Path> records;
        std::error_code none;
        for (const auto& entry : std::filesystem::directory_iterator(Folder(), none))
            if (entry.path().extension() == ".txt" && entry.file_size(none) > 0)
                records.push_back(entry.path());
        for (const Engine::Path& record : records) Send(record);
        return !records.empty();
    }

private:
    struct KnownError {
        std::string kind;
        Engine::Path record;
        unsigned times = 0;
    };

    // New errors take the place of the oldest.
    KnownError& Know(const std::string& kind) {
        auto known = std::ranges::find(errors_, kind, &KnownError::kind);
        if (known != errors_.end()) return *known;
        if (errors_.size() == mostRecords) {
            writer_.Add([file = errors_.front().record] {
                std::error_code gone;
                std::filesystem::remove(file, gone);
            });
            errors_.pop_front();
        }
        last_ = std::max(last_ + 1, Milliseconds());
        return errors_.emplace_back(kind, Folder() / ("error-" + std::to_string(last_) + ".txt"));
    }

    // Where no collector ever answers, the newest records stay. A run that was killed leaves an empty one,
    // which waited for its crash.
    static void ForgetOldRecords() {
        std::map<std::string, Engine::Path> byTime;
        std::error_code none;
        for (const auto& entry : std::filesystem::directory_iterator(Folder(), none)) {
            std::string name = entry.path().filename().string();
            std::string time = entry.file_size(none) > 0 ? name.substr(name.find('-') + 1) : "";
            byTime.emplace(time + name, entry.path());
        }
        int over = static_cast<int>(byTime.size()) - mostRecords;
        for (const auto& [time, record] : byTime)
            if (over-- > 0 || std::filesystem::file_size(record, none) == 0)
                std::filesystem::remove(record, none);
    }

    void Send(const Engine::Path& record) {
        bool crash = record.filename().string().starts_with("crash");
        std::string url = told_[crash ? "bugly_crash_host" : "bugly_error_host"].ToText();
        if (url.empty()) return;
        Engine::HttpRequest request{
            .url = url, .method = "POST", .body = Engine::ReadFile(record).value_or(""), .timeout = 20'000};
        clients_.push_back(std::make_shared<Engine::HttpClient>(request));
        sender_.Add([record, client = clients_.back()] {
            try {
                std::error_code gone;
                if (client->Open().status == 200) std::filesystem::remove(record, gone);
            } catch (const Engine::Error&) {  // It stays for the next start.
            }
        });
    }

    std::string facts_, account_;
    Json told_;
    std::deque<KnownError> errors_;        // The oldest first.
    static inline std::int64_t last_ = 0;  // Runs ahead of the clock, and a next start goes on behind it.
    std::vector<std::shared_ptr<Engine::HttpClient>> clients_;
    Engine::Worker writer_, sender_;  // What a collector takes its time with keeps no error waiting.
};
std::unique_ptr<Reporter> reporter;

void Start(const Java::Object& /*activity*/, const std::string& facts) {
    if (!reporter) Engine::Lasting::Add([] { reporter = nullptr; });
    reporter = nullptr;
    reporter = std::make_unique<Reporter>(facts);
}

}  // namespace

Engine::Path Folder() { return Engine::Application::PersistentFolder() / "crashes"; }

void Register() {
    Java::Register("com.brasko.buglysdk.BuglySDKProxy",
                   {
                       {"init", &Start},
                       {"crashCapture",
                        [](bool wanted) {
                            if (reporter) reporter->CatchCrashes(wanted);
                        }},
                       {"updateAccount",
                        [](const std::string& account) {
                            if (reporter) reporter->SetAccount(account);
                        }},
                       {"uploadError",
                        [](const std::string& error) {
                            if (reporter) reporter->KeepError(error);
                        }},
                       {"startHandleCrashReports", [] { return reporter && reporter->SendRecords(); }},
                       {"setDebug", [](bool) {}},  // Its records are plain texts anyway.
                       {"initApmConfig", [](const Java::Object&,
                                            const std::string& configuration) { monitor = {configuration}; }},
                       {"updateApmFrame", [] { ++monitor.frames; }},
                   });
    Java::Register("com.brasko.crashsdk.CrashProxy", {{"testNativeCrash", [] { std::raise(SIGSEGV); }}});
}

}  // namespace Crashes
