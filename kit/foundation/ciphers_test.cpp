#include <gtest/gtest.h>

#include "engine/base/crypto.h"
#include "engine/base/error.h"
#include "engine/base/settings.h"
#include "kit/foundation/des.h"
#include "kit/foundation/sign.h"

using namespace BKPublic::Cryptography;

// The expected texts come from "openssl enc -des-ecb".
TEST(Des, HidesAsciiTexts) {
    for (auto [plain, hidden] :
         {std::pair{"account", "2F3D050DE31F8BBB"}, {"12345678", "F4539E096D201012CBBD25C899483571"}}) {
        EXPECT_EQ(Des::Encrypt(plain, "Kit4Test"), hidden);
        EXPECT_EQ(Des::Decrypt(hidden, "Kit4Test"), plain);
    }
    EXPECT_EQ(Des::Decrypt(Des::Encrypt("a中", "Kit4Test"), "Kit4Test"), "a?");
}

TEST(Des, RefusesWhatItCannotRead) {
    std::string hidden = Des::Encrypt("account", "Kit4Test");
    EXPECT_THROW(Des::Encrypt("", "Kit4Test"), Engine::MissingArgumentError);
    EXPECT_THROW(Des::Decrypt("", "Kit4Test"), Engine::MissingArgumentError);
    EXPECT_THROW(Des::Encrypt("a", "short"), Engine::ArgumentError);
    EXPECT_THROW(Des::Decrypt(hidden, "OtherKey"), Engine::ArgumentError);
    EXPECT_THROW(Des::Decrypt("x" + hidden, "Kit4Test"), Engine::ArgumentError);
}

TEST(Sign, DigestsTheParametersInTheOrderOfTheirNames) {
    Engine::Settings::Set("accountCentre.salt", "PEPPER");
    std::map<std::string, std::string> scope{{"b", "2"}, {"a", "1"}};
    Web::Sign::UrlSignature("Q", scope);
    EXPECT_EQ(scope["sign"], Engine::Md5::HexOf("qa1b2signmode1pepper"));
    EXPECT_THROW(Web::Sign::UrlSignature("Q", scope), Engine::ArgumentError);
    Engine::Settings::Clear();
}
