#include "frame/base/utility.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "engine/draw/screen_picture.h"
#include "engine/scene/world.h"
#include "frame/base/game_tool.h"
#include "frame/base/hash_log.h"
#include "frame/base/utility_aes.h"
#include "frame/base/utility_cloner.h"
#include "frame/base/utility_converter.h"
#include "tests/support/temp_folder.h"

using namespace DAvevorizi;
using AES = Utility::AES;
using Converter = Utility::Converter;

namespace {

struct Node {
    int value = 0;
    std::vector<std::shared_ptr<Node>> children;
    void Fields(auto& io) {
        io("value", value);
        io("children", children);
    }
};

}  // namespace

TEST(Utility, DigestsUtf8InLowerCase) {
    EXPECT_EQ(Utility::GetStringMD5("lua"), "f8dbbbdb3b80b4f170a8272978f579eb");
    EXPECT_EQ(Utility::GetStringMD5("猫"), "b655de688e0a05b8f364a89b4ab0bddc");
}

TEST(Utility, CountsMillisecondsForIds) {
    using namespace std::chrono;
    sys_days start = 2018y / June / 6;
    Engine::Clock::Set(start + milliseconds(3'000'000'017));
    EXPECT_EQ(Utility::GetIntId(), 17);
    Engine::Clock::Set(start + milliseconds(1'999'999'999));
    EXPECT_EQ(Utility::GetIntId(), 999'999'999);
    Engine::Clock::Set(std::nullopt);
}

TEST(Utility, EnciphersSaves) {
    Engine::Settings::Set("saves.salt", "MDEyMzQ1Njc4OWFiY2RlZg==");
    std::string key = AES::CreateKey("player", 32), start = AES::CreateKey("player", 16);
    EXPECT_EQ(start, key.substr(0, 16));
    EXPECT_NE(key, AES::CreateKey("player", 32, "AAAAAAAAAAAAAAAAAAAAAA=="));
    for (auto [length, stored] : {std::pair{15u, 16u}, {16u, 32u}}) {
        std::string text(length, 'c'), bytes = AES::EncryptStringToBytes(text, key, start);
        EXPECT_EQ(bytes.size(), stored);
        EXPECT_EQ(AES::DecryptStringFromBytes(bytes, key, start), text);
        EXPECT_THROW(AES::DecryptStringFromBytes(bytes.substr(1), key, start), Engine::ArgumentError);
    }
    try {
        AES::EncryptStringToBytes("", "", "");
        FAIL();
    } catch (const Engine::ArgumentError& error) {
        EXPECT_THAT(error.what(), testing::StartsWith("inputData"));
    }
}

TEST(Utility, SavesAndReadsPictures) {
    TempFolder folder;
    Engine::Application::SetUp(folder.Path(), "");
    auto cat = Engine::Asset::Make<Engine::Texture>(3, 2);
    cat->Set(2, 1, {10, 20, 30, 40});
    std::string file = (folder / "new/cat.png").string();
    EXPECT_TRUE(Utility::SaveTextureInPath(cat, file));
    EXPECT_EQ(Utility::ReadTexture2DInPath(file)->At(2, 1), (Engine::Pixel{10, 20, 30, 40}));
    EXPECT_EQ(Utility::Texture2Texture2D(cat)->Pixels(), cat->Pixels());

    Engine::ScreenPicture::take = [&] { return cat; };
    auto part = Utility::CaptureScreenTexture2D({2, 1, 1, 1});
    EXPECT_THAT(part->Pixels(), testing::ElementsAre(Engine::Pixel{10, 20, 30, 255}));
    Engine::ScreenPicture::take = nullptr;

    Engine::World world;
    auto& camera = Engine::SceneObject::Create("camera").Add<Engine::Camera>();
    camera.background = {1, 0, 0, 1};
    EXPECT_THAT(Utility::CaptureScreenTexture2D(camera, {5, 5, 1, 1})->Pixels(),
                testing::ElementsAre(Engine::Pixel{255, 0, 0, 255}));
    EXPECT_FALSE(camera.target);

    EXPECT_TRUE(Utility::SavePicture(cat));
    EXPECT_FALSE(std::filesystem::is_empty(folder / "Pictures/r41"));

    EXPECT_FALSE(Utility::SaveTextureInPath(cat, file + "/below a file.png"));
    folder.Write("damaged.png", "no picture");
    EXPECT_FALSE(Utility::ReadTexture2DInPath((folder / "damaged.png").string()));
    Utility::DeleteFileInPath(file);
    EXPECT_FALSE(Utility::ReadTexture2DInPath(file));
}

TEST(Utility, TellsWhereAnObjectStands) {
    Engine::World world;
    auto& canvas = Engine::SceneObject::Create("Canvas");
    auto& button = Engine::SceneObject::Create("Button", &Engine::SceneObject::Create("Panel", &canvas));
    EXPECT_EQ(Utility::GetTransformLocation(button), "Canvas/Panel/Button");
    EXPECT_EQ(Utility::GetTransformLocation(canvas), "Canvas");
}

TEST(Converter, TurnsPixelsIntoLengths) {
    Converter::SetScreenDpi(96);
    EXPECT_FLOAT_EQ(Converter::GetInchesFromPixels(96), 1);
    EXPECT_FLOAT_EQ(Converter::GetPixelsFromInches(2), 192);
    EXPECT_FLOAT_EQ(Converter::GetCentimetersFromPixels(96), 2.54f);
    EXPECT_FLOAT_EQ(Converter::GetPixelsFromCentimeters(2.54f), 96);
    Converter::SetScreenDpi(0);
    EXPECT_TRUE(std::isinf(Converter::GetInchesFromPixels(96)));
}

TEST(Converter, TurnsValuesIntoBytes) {
    EXPECT_EQ(Converter::GetBytes(std::int32_t{1}), std::string("\1\0\0\0", 4));
    std::string bytes = Converter::GetBytes(true) + Converter::GetBytes(-1.5) + Converter::GetBytes(u'猫');
    EXPECT_TRUE(Converter::GetBoolean(bytes));
    EXPECT_EQ(Converter::GetDouble(bytes, 1), -1.5);
    EXPECT_EQ(Converter::GetChar(bytes, 9), u'猫');
    EXPECT_THROW(Converter::GetInt32(bytes, 9), Engine::ArgumentError);
    EXPECT_THROW(Converter::GetInt32(bytes, -1), Engine::ArgumentError);
}

TEST(Cloner, SharesNothingWithTheOriginal) {
    auto tree = std::make_shared<Node>(1);
    tree->children = {std::make_shared<Node>(2), nullptr};
    auto copy = Utility::Cloner::DeepCopy(tree);
    tree->children[0]->value = 3;
    EXPECT_EQ(copy->children[0]->value, 2);
    EXPECT_FALSE(copy->children[1]);
    EXPECT_THROW(Utility::Cloner::DeepCopy(std::shared_ptr<Node>()), Engine::ArgumentError);
}

TEST(GameTool, ReadsVectorsAndFileNames) {
    EXPECT_EQ(GameTool::StringToVector3("(1.5, 2, -3)"), (Engine::Vector3{1.5f, 2, -3}));
    EXPECT_THROW(GameTool::StringToVector3("(1, 2)"), Engine::ArgumentError);
    EXPECT_EQ(GameTool::FilePath2FileName("a/b/c.tar.gz"), "c");
    EXPECT_EQ(GameTool::FilePath2FileName("c.txt"), "c");
    EXPECT_THROW(GameTool::FilePath2FileName("a.b/c"), Engine::ArgumentError);
}

TEST(HashLog, ReadsWhatItWrote) {
    TempFolder folder;
    std::string time = "[E][2021-11-12 +8.0 12:28:39.332] ";
    std::string record = HashLog::Logger::Record(42, {"猫 cat", 7});
    EXPECT_EQ(record, "004202005猫 cat0017");
    auto file = folder.Write("log", time + record + "\n").string();
    HashLog::Logger::ReadXlog(file);
    EXPECT_EQ(folder.Read("log.log"), "time:" + time + ",hashCode:0042,msg:猫 cat,7,");
    folder.Write("log", time + "00420299999");
    EXPECT_THROW(HashLog::Logger::ReadXlog(file), Engine::ArgumentError);
}
