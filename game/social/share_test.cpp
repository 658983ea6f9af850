/*
 * Checks where marks land on a plain picture, which pixels are too faint to be laid, which sizes
 * are refused, and how the outcome of a share is told. Marks and pictures have one colour each, so
 * a single pixel beside an edge shows whether the place is right.
 */
#include <gmock/gmock.h>

#include "game/social/public_share.h"
#include "game/social/share_overlay.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using Engine::Pixel;

namespace {

// The two blues lie on either side of the least alpha, 51: faint is skipped, seen is laid.
constexpr Pixel red{255, 0, 0, 255}, faint{0, 0, 255, 50}, seen{0, 0, 255, 51};

Engine::Ref<Engine::Texture> Plain(int width, int height, Pixel pixel) {
    auto texture = Engine::Asset::Make<Engine::Texture>(width, height);
    texture->SetPixels(std::vector(static_cast<std::size_t>(width * height), pixel));
    return texture;
}

}  // namespace

TEST(ShareOverlay, LaysTheLogoPartlyBeyondTheRightEdge) {
    struct Case {
        float size;
        int width, left;  // Of the logo, which is 240 wide and pushed by 100, both made smaller.
    };
    // For size 3 the logo is 240 / 3 = 80 wide and the push is 100 / 3, cut to 33, so it starts at
    // 200 - 80 + 33 = 153.
    for (auto [size, width, left] : {Case{2, 120, 130}, {3, 80, 153}}) {
        auto picture = Plain(200, 60, red), logo = Plain(240, 60, seen);
        ShareOverlay::AddLogo(size, *picture, *logo);
        EXPECT_EQ(picture->At(left - 1, 0), red) << size;
        EXPECT_EQ(picture->At(left, 0), seen) << size;
        EXPECT_EQ(picture->At(199, 60 / static_cast<int>(size) - 1), seen) << size;
        EXPECT_EQ(picture->At(199, 60 / static_cast<int>(size)), red) << size;
    }
    auto picture = Plain(200, 60, red);
    ShareOverlay::AddLogo(1, *picture, *Plain(150, 10, faint));
    EXPECT_EQ(picture->At(199, 0), red);
    // The first three aren't more than 0. The last two pass that check but ask for sides of a
    // million or of 0 pixels, and then making the texture throws.
    for (float size : {0.0f, -1.0f, NAN, 1e-9f, 1e9f})
        EXPECT_THROW(ShareOverlay::AddLogo(size, *picture, *picture), Engine::ArgumentError);
}

TEST(ShareOverlay, LaysTheCodeWhereItIsTold) {
    // The code is cut off at the lower left, then lies whole, then is cut off at the upper right.
    for (int offset : {-3, 5, 18}) {
        auto picture = Plain(20, 20, red);
        ShareOverlay::AddLogoAndErweima(1, 2, offset, offset, *picture, *Plain(4, 4, faint),
                                        *Plain(8, 8, seen));
        for (int at = 0; at < 20; ++at)
            EXPECT_EQ(picture->At(at, at), at >= offset && at < offset + 4 ? seen : red)
                << offset << ' ' << at;
    }
    auto picture = Plain(20, 20, red), mark = Plain(8, 8, seen);
    ShareOverlay::AddLogoAndErweima(1, 2, INT_MAX, INT_MIN, *picture, *Plain(4, 4, faint), *mark);
    EXPECT_THAT(picture->Pixels(), testing::Each(red));
    auto scaled = ShareOverlay::ScaleTexture(*Plain(200, 100, red), 99.9f, 50.5f);
    EXPECT_EQ(std::pair(scaled->Width(), scaled->Height()), std::pair(99, 50));
}

TEST(PublicShare, CountsAChangedMindAsASuccess) {
    TestApp app;
    LogCapture log;
    PublicShare share;
    std::vector<std::pair<bool, bool>> news;
    share.SetAppOpenCB(
        [&](bool success, PublicShare::ShareType, bool canceled) { news.emplace_back(success, canceled); });
    share.OpenAppCallback(true, "");
    // The first reason is told as success and canceled together, the other two as plain failures.
    for (const char* reason : {"Cancelled", "", "Some dialogs are only supported starting API 30"}) {
        share.SetReason(reason);
        share.OpenAppCallback(false, "");
    }
    EXPECT_THAT(news, testing::ElementsAre(std::pair(true, false), std::pair(true, true),
                                           std::pair(false, false), std::pair(false, false)));
}
