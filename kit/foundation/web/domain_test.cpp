#include "kit/foundation/web/domain.h"

#include <gmock/gmock.h>

#include "engine/base/error.h"
#include "engine/base/settings.h"

using namespace BKPublic::DataCenter::Domain;
using testing::ElementsAre;

TEST(DomainManager, CompletesAPathWithEveryAddress) {
    Engine::Settings::Set("accountCentre.productCN", *Engine::Json::Parse(R"({"hosts": ["a.cn", "b.cn"],
                                                   "addresses": ["1", "2", "3", "4", "5"]})"));
    DomainManager manager;
    EXPECT_THROW(manager.GetUrls("/"), Engine::Error);
    manager.SetDomain(std::make_shared<Product_CN_Oversea>());
    EXPECT_THAT(manager.GetUrls("urs/reg"), ElementsAre("https://a.cn/urs/reg", "https://b.cn/urs/reg"));
    EXPECT_THAT(manager.GetBackupUrls(""),
                ElementsAre("http://4", "http://5", "http://1", "http://2", "http://3"));
    manager.SetDomain(std::make_shared<IOSReview>());
    EXPECT_THAT(manager.GetBackupUrls("/mpf/x"), ElementsAre("/mpf/x"));
    EXPECT_THROW(manager.GetUrls("/mpf/x"), Engine::Error);
    Engine::Settings::Clear();
}
