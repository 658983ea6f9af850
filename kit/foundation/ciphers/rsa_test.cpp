#include <gmock/gmock.h>

#include "engine/base/crypto.h"
#include "kit/foundation/ciphers/rsa_methods.h"
#include "kit/foundation/ciphers/rsa_util.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"

using namespace BKPublic;

TEST(RSAMethods, HidesAndSignsTexts) {
    auto rsa = RSAMethods::Instance();
    std::string open, secret;
    rsa->GenerateKey(open, secret);
    EXPECT_EQ(rsa->RSADecrypt(secret, rsa->RSAEncrypt("猫", open)), "猫");
    std::string signature = rsa->SignByPrivate("猫", secret);
    EXPECT_TRUE(rsa->VerifyByPublic("猫", signature, open));
    EXPECT_FALSE(rsa->VerifyByPublic("狗", signature, open));
    EXPECT_EQ(rsa->Digest("a"), Engine::ToBase64("0cc175b9c0f1b6a831c399e269772661"));

    LogCapture log;
    EXPECT_EQ(rsa->RSAEncrypt(std::string(200, 'a'), open) + rsa->RSADecrypt(secret, "bad") +
                  rsa->SignByPrivate("a", "<RSAKeyValue>"),
              "");
    EXPECT_FALSE(rsa->VerifyByPublic("a", signature, ""));
    EXPECT_THAT(log.Texts(), testing::ElementsAre(testing::StartsWith("RSA加密失败，原因："),
                                                  testing::StartsWith("RSA解密失败，原因："),
                                                  testing::StartsWith("RSA私钥签名失败，原因："),
                                                  testing::StartsWith("RSA公钥验签失败，原因：")));
}

// The key exists only for this test; the signature comes from "openssl dgst -sha256 -sign".
TEST(RSAUtil, SignsWithAKeyFile) {
    const std::string body =
        "MIIBOwIBAAJBAKi5tZgh/lxT99IRFdc6ISEPT3UeemGn1rQbcjlmA0oz2uHN52vtrKfDKpeoz8vVJO/yyOdh58JOB4kxaCLnTQkC"
        "AwEAAQJBAJw3RUDTyHOncr3V/8jEE0ROrpybWWftQ8aB2uH153ncw9jpx6/dj9TXaiLgwFsDCVkl7FAxZkNkfJ6aI9aO0nkCIQDY"
        "F+NQ+NRMumvrr2AKwYLWgBusjWYzLv79tpSpZ3tiFwIhAMficE9yCgKrNys4ZjAPbdaIR53dmaD2U0haHVrdmd3fAiEA14NTeUEA"
        "8pkF4uNgRLnj1Cul7fyDjc50DvMV5rHG8vcCIGdD4wYIQoeycOQRVSnLLtHAwk8apz3zRH+CntvM1Ks9AiA0RyxqO6s2hnO/KEaf"
        "yGOwhtQhRJgE37qSxn00xlvVlw==";
    const std::string signature =
        "TxuXwp6Yp+EQLfSecNNmBt6l88TTKmLowQokGg0FmDApW48PXRoPi5uVf3US+p0KzZQbXguE6bm5JCoLzh2fyg==";
    TempFolder folder;
    auto file = folder.Write("key", Engine::FromBase64(body));
    EXPECT_EQ(RSAUtil::RSASignByFile("cat", file), signature);
    std::string kind = " RSA PRIVATE KEY-----\n", pem = "-----BEGIN" + kind;
    for (std::size_t at = 0; at < body.size(); at += 64) pem += body.substr(at, 64) + "\n";
    EXPECT_EQ(RSAUtil::RSASign("cat", pem + "-----END" + kind), signature);
    EXPECT_THROW(RSAUtil::RSASign("cat", "none"), Engine::Error);
    EXPECT_THROW(RSAUtil::RSASignByFile("cat", folder / "none"), Engine::Error);
}
