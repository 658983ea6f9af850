#include "native/gateway/ktx.h"

#include <gmock/gmock.h>

#include <condition_variable>
#include <mutex>

#include "engine/base/error.h"
#include "engine/base/json.h"
#include "native/gateway/ktx_missing.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"
#include "tools/http_server/http_server.h"

using Engine::Json;
using testing::HasSubstr;
using testing::Not;

namespace {

// What the callbacks told, one text each.
class Told {
public:
    void Add(std::string text) {
        std::lock_guard guard(lock_);
        texts_.push_back(std::move(text));
        changed_.notify_all();
    }
    std::string Next() {
        std::unique_lock guard(lock_);
        if (!changed_.wait_for(guard, std::chrono::seconds(10), [this] { return !texts_.empty(); }))
            return "nothing";
        std::string text = std::move(texts_.front());
        texts_.erase(texts_.begin());
        return text;
    }
    std::size_t Count() {
        std::lock_guard guard(lock_);
        return texts_.size();
    }

private:
    std::mutex lock_;
    std::condition_variable changed_;
    std::vector<std::string> texts_;
} told;

void OnToken(std::int32_t type, std::int32_t result, const char* data, std::intptr_t) {
    told.Add(std::to_string(type) + '|' + std::to_string(result) + '|' + data);
}
void OnDelay(const char* info, std::intptr_t) { told.Add(info); }
void OnBetterLine(const char* ip, std::uint16_t udpPort, std::uint16_t, std::uint16_t, std::uint16_t myDelay,
                  std::intptr_t) {
    told.Add(std::string(ip) + '|' + std::to_string(udpPort) + '|' + std::to_string(myDelay));
}

class Gateway : public testing::Test {
protected:
    ~Gateway() override { ktx::AccessDestroy(); }

    std::string Param(const std::string& hosts, int proid = 7) const {
        return Json(Json::Object{{"proid", proid},
                                 {"bsid", 1},
                                 {"port", 9000},
                                 {"conf", folder.Write("ktx.ini", hosts).string()},
                                 {"use_https", 0}})
            .Write();
    }

    TempFolder folder;
    Tools::HttpServer server;
};

}  // namespace

TEST_F(Gateway, GivesTheReplyOfTheFirstGatewayThatWorks) {
    LogCapture log;
    server.Answer("/token", {{.body = "{\"token\":\"a|b\"}"}, {.status = 503}});
    Tools::HttpServer broken;
    broken.Answer("/token", {{.status = 502}, {.status = 404}});
    std::string hosts =
        "; ours\nhost=127.0.0.1:1\nhost=" + broken.Address() + "\nhost=" + server.Address() + "\r\n";
    ktx::SetLogInfo((folder / "Ktxlog").c_str(), 1);
    EXPECT_GT(ktx::AccessRequest(Param(hosts).c_str(), OnToken, 0), 0);
    EXPECT_EQ(told.Next(), "2|0|{\"token\":\"a|b\"}");
    EXPECT_THAT(server.Calls()[0].body, Not(HasSubstr("conf")));
    EXPECT_GT(ktx::AccessRequest(Param(hosts).c_str(), OnToken, 0), 0);
    EXPECT_EQ(told.Next(), "2|503|");
    EXPECT_GT(ktx::AccessRequest(Param("host=127.0.0.1:1").c_str(), OnToken, 0), 0);
    EXPECT_EQ(told.Next(), "2|-1|");
    EXPECT_LE(ktx::AccessRequest(Param("").c_str(), OnToken, 0), 0);
    ktx::SetLogInfo("", 0);
    EXPECT_THAT(log.Texts(), testing::AllOf(testing::Contains(HasSubstr("doesn't answer: ")),
                                            testing::Contains(HasSubstr("it answers 502"))));
    EXPECT_THAT(folder.Read("Ktxlog/ktx.log"),
                testing::AllOf(HasSubstr(" token request: 503"), Not(HasSubstr("a|b"))));
}

TEST_F(Gateway, FindsTheFastestLineAndTellsOfABetterOne) {
    std::string port = server.Address().substr(10);
    server.Answer("/token", R"({"bsid":1,"port":9000,"proid":7,"token":"t","servers":[{"s":[
        {"normal":["127.0.0.1","1","11","0"]},{"normal":["short"]},{"normal":["127.0.0.1",")" +
                                port + R"(","12","1"]}]}]})");
    EXPECT_LE(ktx::AccessDelay(Param("", 8).c_str(), 2, OnDelay, 0), 0) << "no lines are known";
    ktx::AccessRequest(Param("host=" + server.Address()).c_str(), OnToken, 0);
    told.Next();

    ktx::SetSwitchDataChannelCallback(OnBetterLine, 0);
    EXPECT_GT(ktx::AccessDelay(Param("").c_str(), 2, OnDelay, 0), 0);
    EXPECT_EQ(told.Next(), "127.0.0.1|12|65535");
    ktx::SetSwitchDataChannelCallback(nullptr, 0);
    Json info = *Json::Parse(told.Next());
    EXPECT_EQ(info["s"].Items()[0], Json("127.0.0.1," + port + ",12"));
    EXPECT_EQ(info["s_type"], Json(1));
    EXPECT_EQ(info["proid"], Json(7));
    EXPECT_GE(ktx::GetDelay(0, "127.0.0.1", 12, static_cast<std::uint16_t>(std::stoi(port)), "{}"), 0);
    EXPECT_EQ(ktx::GetDelay(0, "127.0.0.1", 11, 1, "{}"), -1);
}

TEST_F(Gateway, CallsNobodyAfterItsEnd) {
    server.Answer("/token", {{.delay = std::chrono::seconds(30)}});
    ktx::AccessRequest(Param("host=" + server.Address()).c_str(), OnToken, 0);
    while (server.Calls().empty()) std::this_thread::yield();
    ktx::AccessDestroy();
    EXPECT_EQ(told.Count(), 0u);
}

TEST(KtxEntries, NameThemselvesWhenTheyAreMissing) {
    try {
        ktx::StartEcho("{}");
        FAIL();
    } catch (const Engine::NotImplementedError& error) {
        EXPECT_THAT(error.what(), HasSubstr("StartEcho"));
    }
}
