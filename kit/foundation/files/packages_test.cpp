#include <gmock/gmock.h>

#include "engine/assets/bundle_writer.h"
#include "engine/assets/text_asset.h"
#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/foundation/files/pub_file_loader.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic;
using Engine::TextAsset;
using testing::ElementsAre;

namespace {

std::string Pack(const std::string& name, const std::string& asset, const std::string& text) {
    Engine::BundleWriter writer(name);
    writer.Add("TextAsset", asset, text);
    return writer.Write();
}

struct PackagesTest : testing::Test {
    ~PackagesTest() override {
        PubABManager::Clean();
        Engine::Resources::Open(nullptr);
    }
    std::string Tips() {
        auto asset = PubABManager::Load<TextAsset>("com.brasko.baseui", "panels/Tips");
        return asset ? asset->Text() : "none";
    }
    LogCapture log;
    TestApp app;
};

}  // namespace

TEST_F(PackagesTest, OpenTheUpdatedPackageBeforeThePackagedOne) {
    EXPECT_EQ(Tips(), "none");
    app.WritePackaged("PubUI/com.brasko.baseui", Pack("old", "Tips", "old"));
    EXPECT_EQ(Tips(), "old");
    app.WriteOwn("PubUI/com.brasko.baseui", Pack("new", "Tips", "new"));
    EXPECT_EQ(Tips(), "old");
    PubABManager::UnloadAB("com.brasko.baseui");
    EXPECT_EQ(Tips(), "new");
    PubABManager::UnloadAB("com.brasko.baseui");
    app.WriteOwn("PubUI/com.brasko.baseui", "damaged");
    EXPECT_EQ(Tips(), "old");
}

TEST_F(PackagesTest, FallBackToBuiltInAssets) {
    Engine::Resources::Open(Engine::Bundle::FromMemory(Pack("resources", "ui/font", "built in")));
    EXPECT_EQ(PubABManager::Load<TextAsset>("none", "ui/font.ttf")->Text(), "built in");
}

TEST_F(PackagesTest, GiveTheLinesOfATable) {
    app.WriteOwn("PubUI/words", Pack("words", "list", "a\r\nb\n"));
    EXPECT_THAT(PubABManager::LoadTxtAllLines("words", "list"), ElementsAre("a", "b", ""));
    EXPECT_THAT(PubABManager::LoadTxtAllLines("words", "none"), ElementsAre());
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), ElementsAre("load words none failed"));
}

TEST_F(PackagesTest, ReadDataFilesBesideThePackages) {
    app.WritePackaged("PubData/a.txt", "x\r\ny");
    EXPECT_THAT(PubFileLoader::LoadLines("a.txt"), ElementsAre("x", "y"));
    app.WriteOwn("PubData/a.txt", "own");
    PubFileLoader::FunDecrypt = [](const std::string&, const std::string& bytes) { return bytes + "!"; };
    EXPECT_EQ(PubFileLoader::LoadBytes("a.txt"), "own!");
    EXPECT_EQ(PubFileLoader::LoadBytes("b.txt"), std::nullopt);
    PubFileLoader::FunLoadFile = [](const std::string& file) { return file; };
    EXPECT_EQ(PubFileLoader::LoadBytes("a.txt"), "a.txt");
    PubFileLoader::FunDecrypt = nullptr;
    PubFileLoader::FunLoadFile = nullptr;
}
