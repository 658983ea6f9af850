#include "kit/identity/real_name/verification_check.h"

#include <gtest/gtest.h>

#include "engine/base/clock.h"

using BKPublic::Verification::VerificationCheck;

namespace {

std::string Repeated(const std::string& text, int times) {
    std::string all;
    while (times-- > 0) all += text;
    return all;
}

struct VerificationCheckTest : testing::Test {
    ~VerificationCheckTest() override {
        Engine::Clock::Set(std::nullopt);
        VerificationCheck::accessAge = 6;
    }
};

}  // namespace

TEST_F(VerificationCheckTest, KnowsGoodNumbersFromBadOnes) {
    struct Case {
        const char* number;
        int result;
    };
    for (auto [number, result] : {
             Case{"110101200001011232", VerificationCheck::Success},
             {"110101200001011231", VerificationCheck::CheckCodeError},
             {"11010120000101103X", VerificationCheck::Success},
             {"11010120000101103x", VerificationCheck::Success},
             {"", VerificationCheck::LengthError},
             {"11010120000101123", VerificationCheck::LengthError},
             {"010101200001011232", VerificationCheck::FormatError},
             {"1101012000010112X2", VerificationCheck::FormatError},
             {"+10101200001011232", VerificationCheck::FormatError},
             {"猫猫猫猫猫猫猫猫猫猫猫猫猫猫猫猫猫猫", VerificationCheck::FormatError},
             {"710101200001011232", VerificationCheck::OtherIDError},
             {"990101200001011232", VerificationCheck::AreaIDError},
             {"110101200002301232", VerificationCheck::DateError},
         })
        EXPECT_EQ(VerificationCheck::CheckIDCard(number), result) << number;
}

TEST_F(VerificationCheckTest, LetsNobodyPlayWhoIsTooYoung) {
    auto onDay = [](int year, int month, int day) {
        std::tm noon{.tm_hour = 12, .tm_mday = day, .tm_mon = month - 1, .tm_year = year - 1900};
        Engine::Clock::Set(std::chrono::system_clock::from_time_t(std::mktime(&noon)));
        return VerificationCheck::GetIDCardTips("110101200001011232");
    };
    EXPECT_EQ(onDay(2005, 12, 31), "未满6岁，请使用符合年龄要求的身份证");
    EXPECT_EQ(onDay(2006, 1, 1), "");
    VerificationCheck::SetAccessFlag(false, 10);
    EXPECT_EQ(onDay(2017, 12, 31), "未满18岁，请使用符合年龄要求的身份证");
    EXPECT_EQ(VerificationCheck::GetIDCardAge("110101200001011232"), 17);
    EXPECT_EQ(VerificationCheck::GetIDCardAge("1"), 2017);  // Scripts may ask for anything.
}

TEST_F(VerificationCheckTest, WantsNamesOfTwoToTwentyFiveIdeographs) {
    constexpr auto format = "请检查当前姓名格式", length = "姓名只能输入2~25个汉字。请重新确认";
    for (const auto& [name, tips] : {std::pair<std::string, std::string>{"王小猫", ""},
                                     {"阿里·买买提", ""},
                                     {"·小猫", format},
                                     {"小猫·", format},
                                     {"A", format},
                                     {"王𠀀", format},
                                     {"猫", length},
                                     {Repeated("猫", 25), ""},
                                     {Repeated("猫", 26), length},
                                     {"", "姓名不能为空"}})
        EXPECT_EQ(VerificationCheck::GetRealNameTips(name), tips) << name;
    EXPECT_EQ(VerificationCheck::GetOtherCardTips(Repeated("猫", 64)), "");
    EXPECT_EQ(VerificationCheck::GetOtherCardTips(Repeated("A", 65)), "证件号码长度过长。请检查确认");
    EXPECT_EQ(VerificationCheck::GetOverSeaNameTips(Repeated("A", 65)), "姓名长度过长。请检查确认");
}
