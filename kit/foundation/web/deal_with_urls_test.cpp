#include "kit/foundation/web/deal_with_urls.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"

TEST(DealWithUrls, QuotesAndEncodes) {
    auto urls = BKPublic::DealWithUrls::Instance();
    EXPECT_EQ(urls->Quote("a b~_é"), "a%20b%7E_%E9");
    EXPECT_THROW(urls->Quote("猫"), Engine::ArgumentError);
    for (auto [text, plain] :
         {std::pair{"100%", "100%"}, {"%zz1%4", "%zz1%4"}, {"%-0", "%-0"}, {"%41%42%e9-", "ABé-"}})
        EXPECT_EQ(urls->UnQuote(text), plain);
    EXPECT_EQ(urls->UrlEncode("a b/ü%'[😺"), "a%20b/%C3%BC%25%27[%F0%9F%98%BA");
}
