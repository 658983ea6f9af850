#include <gtest/gtest.h>

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "kit/account/ql_config.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/rules/errors.h"
#include "kit/account/rules/utilities.h"
#include "kit/account/rules/validators.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic::DaDed;
using namespace BKPublic::DaDed::Vessel;

namespace {

struct Rules : testing::Test {
    Rules() {
        Engine::Settings::Load("settings/host");
        QLImplGS::ErrorOccuredHandler = [this](const auto&, const QLImplGS::ErrorEventArgs& error) {
            faults += error.errorCode;
        };
    }
    ~Rules() override {
        QLImplGS::ErrorOccuredHandler = nullptr;
        QLConfig::IsOverseaVersion = false;
    }
    std::string FaultOf(bool fine) { return fine ? "fine" : std::exchange(faults, ""); }

    LogCapture log;
    TestApp app;
    FakeGame game;
    std::string faults;
};

}  // namespace

TEST_F(Rules, TellPhonesMailsAndOtherTextsApart) {
    using enum QuillonAccountType;
    const std::string endless = std::string(1000, 'm') + "@cat.example";
    struct Case {
        const char* account;
        QuillonAccountType mainland, oversea;
    };
    for (auto [account, mainland, oversea] : {Case{"13900005678", Phone, Phone},
                                              {"12900005678", Invalid, Phone},
                                              {"1390000567", Invalid, Phone},
                                              {"12345", Invalid, Phone},
                                              {"1234", Invalid, Invalid},
                                              {"1390000567８", Phone, Phone},
                                              {"mimi-the.cat@paws.cat.example", EMail, EMail},
                                              {"小猫@paws.example", EMail, EMail},
                                              {"mimi@cat", Invalid, Invalid},
                                              {endless.c_str(), Invalid, Invalid},
                                              {"mi mi@cat.example", Invalid, Invalid},
                                              {"mimi@cat.example\n", Invalid, Invalid},
                                              {"", Invalid, Invalid}}) {
        QLConfig::IsOverseaVersion = false;
        EXPECT_EQ(Utilities::FindAccountType(account), mainland) << account;
        QLConfig::IsOverseaVersion = true;
        EXPECT_EQ(Utilities::FindAccountType(account), oversea) << account;
    }
}

TEST_F(Rules, JudgePasswords) {
    Utilities::FindAccountType("mimi@cat.example");
    struct Case {
        const char *password, *asNew, *atLogin;
    };
    for (auto [password, asNew, atLogin] : {Case{"paws1234", "fine", "fine"},
                                            {"p@ws~{|}", "fine", "fine"},
                                            {"1234567", "w4004", "fine"},
                                            {"12345678901234567", "w4004", "w4005"},
                                            {"", "w4001", "w4001"},
                                            {"paws 1234", "w4006", "fine"},
                                            {"paws`1234", "w4006", "fine"},
                                            {"paws小猫小猫", "w4006", "w4005"},
                                            {"aaaaaaaa", "w4007", "fine"},
                                            {"12345678", "w4007", "fine"},
                                            {"34567890", "w4007", "fine"},
                                            {"23456789a", "fine", "fine"},
                                            {"abc猫abcdef", "w4006", "fine"},
                                            {"ab猫ab猫ab", "w4006", "w4005"},
                                            {"mimi@cat.example", "w4008", "fine"}}) {
        EXPECT_EQ(FaultOf(RegistPasswordValidator().Validate(password)), asNew) << password;
        EXPECT_EQ(FaultOf(LoginPasswordValidator().Validate(password)), atLogin) << password;
    }
}

TEST_F(Rules, JudgeAccountsByEdition) {
    struct Case {
        const char *account, *mainland, *review, *english;
    };
    for (auto [account, mainland, review, english] : {Case{"", "w5001", "w5001", "w5001"},
                                                      {"13900005678", "fine", "w2006", "w2002"},
                                                      {"12345", "w1002", "w2006", "w2002"},
                                                      {"mimi@cat.example", "fine", "fine", "fine"},
                                                      {"mimi", "w2002", "w2006", "w2002"}}) {
        EXPECT_EQ(FaultOf(AccountValidatorCN().Validate(account)), mainland) << account;
        EXPECT_EQ(FaultOf(AccountValidatorCNReview().Validate(account)), review) << account;
        EXPECT_EQ(FaultOf(AccountValidatorEN().Validate(account)), english) << account;
    }
    EXPECT_THROW(AccountValidatorEN().Validate("886", "12345"), Engine::NotImplementedError);

    QLConfig::IsOverseaVersion = true;
    for (auto [areaCode, account, fault] : {std::tuple{"", "12345", "w1004"},
                                            {"+886", "12345", "w1005"},
                                            {"886", "", "w5001"},
                                            {"886", "123", "w1002"},
                                            {"886", "12345", "fine"},
                                            {"0086", "12345", "w1002"},
                                            {"86", "13900005678", "fine"},
                                            {"86", "mimi@cat.example", "fine"},
                                            {"886", "mimi", "w2002"}})
        EXPECT_EQ(FaultOf(AccountValidatorTW().Validate(areaCode, account)), fault)
            << areaCode << ' ' << account;
}

TEST_F(Rules, JudgeWhatIsTypedToRegister) {
    EXPECT_EQ(FaultOf(QLImplGS::ValidatePhoneRegisterInfo("13900005678", "paws1234", "123456") == 0), "fine");
    EXPECT_EQ(FaultOf(QLImplGS::ValidatePhoneRegisterInfo("139", "paws1234", "123456") == 0), "w1002");
    EXPECT_EQ(FaultOf(QLImplGS::ValidatePhoneRegisterInfo("13900005678", "", "") == 0), "w3001");
    EXPECT_EQ(FaultOf(QLImplGS::ValidateEMailRegisterInfo("139@7461.example", "", true, "") == 0), "w2003");
    EXPECT_EQ(FaultOf(QLImplGS::ValidateEMailRegisterInfo("mimi@cat.example", "paws1234", true, "") == 0),
              "w3001");
    EXPECT_EQ(FaultOf(QLImplGS::ValidateEMailRegisterInfo("mimi@cat.example", "paws1234", false, "") == 0),
              "fine");
}

TEST_F(Rules, MaskAccountsForTheScreen) {
    struct Case {
        const char *account, *masked, *showingMore;
    };
    for (auto [account, masked, showingMore] :
         {Case{"13900005678", "******5678", "139****5678"},
          {"mimicat@cat.example", "m*cat@cat.example", "m*cat@cat.example"},
          {"mimi@cat.example", "mimi@cat.example", "mimi@cat.example"},
          {"123", "123", "123"},
          {"123456", "******3456", "123456"},
          {"", "", ""}}) {
        EXPECT_EQ(Utilities::EncodeQuillonAccount(account), masked);
        EXPECT_EQ(Utilities::EncodeQuillonAccount2(account), showingMore);
    }
}

TEST_F(Rules, KnowThePlatformsOwnMailboxes) {
    EXPECT_TRUE(Utilities::ValidatePhone7461Email("13900005678@7461.example"));
    EXPECT_FALSE(Utilities::ValidatePhone7461Email("mimi@7461.example"));
    EXPECT_EQ(Utilities::GetAccountParse7461("13900005678@7461.example"), "13900005678");
    EXPECT_EQ(Utilities::GetAccountParse7461("12345@7461.example"), "12345@7461.example");
    EXPECT_EQ(Utilities::GetMailLoginUrl("mimi@GMail.com"), "https://mail.google.com");
    EXPECT_EQ(Utilities::GetMailLoginUrl("mimi"), std::nullopt);
}

TEST_F(Rules, SignRequestsWithTheSaltOrTheGamesKey) {
    Engine::Settings::Set("accountCentre.salt", "PEPPER");
    BKPublic::TextMap scope{{"phone", "1 3"}, {"gate", "R41"}};
    Utilities::UrlSignature("/urs/Reg", scope);
    EXPECT_EQ(scope["sign"], Engine::Md5::HexOf("/urs/reggater41phone1 3signmode1pepper"));

    BKPublic::TextMap other{{"phone", "1"}};
    Utilities::UriSignatureNew("/a", other, "\x01\x02\x03\x04\x05\x06\x07\xFF");
    std::string hidden = Engine::Encipher(Engine::Cipher::DesEcb, "\x01\x02\x03\x04\x05\x06\x07\xFF",
                                          "/aphone1signmode11,2,3,4,5,6,7,255");
    EXPECT_EQ(other["sign"], Engine::Md5::HexOf(Engine::ToHex(hidden)));
    EXPECT_THROW(Utilities::UriSignatureNew("/a", other, "short"), Engine::ArgumentError);
    EXPECT_EQ(Engine::ToHex(Utilities::EncodeQuilLonPassword("a")), "c01c579b0c1f6b8a133c992e96776216");
}

TEST_F(Rules, GiveEachErrorItsText) {
    Errors errors;
    EXPECT_EQ(errors.ParseErrorCode("d-99"), "系统维护中，请稍后再试");
    EXPECT_EQ(errors.ParseErrorCode("d99999"), "d99999");
    errors.SetNewErrorCodes("w2005", "new");
    errors.SetNewErrorCodes("w9999", "new");
    EXPECT_EQ(errors.ParseErrorCode("w2005") + errors.ParseErrorCode("w9999"), "neww9999");
}

TEST_F(Rules, ChooseTheAgreementOfTheGamesPublisher) {
    game.gate = "k2r41";
    EXPECT_EQ(Utilities::GetServerTermsUrl(),
              "https://passport.brasko.example/html/newbrasko-service-agreement.html");
    std::vector<std::string> opened;
    Engine::Application::urlOpener = [&](const std::string& url) { opened.push_back(url); };
    Utilities::OpenPrivacyCN();
    QLConfig::IsOverseaVersion = true;
    Utilities::OpenPrivacyCN();
    QLConfig::PrivacyUrl = "https://cat.example/privacy";
    Utilities::OpenPrivacyCN();
    QLConfig::PrivacyUrl.clear();
    Engine::Application::urlOpener = nullptr;
    EXPECT_EQ(opened, (std::vector<std::string>{"https://passport.brasko.example/html/newbrasko-privacy.html",
                                                "https://passport-oversea.brasko.example/tarn/privacy.html",
                                                "https://cat.example/privacy"}));
    game.gate = "another";
    EXPECT_EQ(Utilities::GetPrivacyUrl(), std::nullopt);
}
