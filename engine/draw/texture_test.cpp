/*
 * Checks pictures on their way through PNG and JPEG, the refusal of damaged or oversized files,
 * and sprites read from JSON. TwoColors supplies a picture whose rows differ, so that a flipped
 * one would be noticed. The damaged files are made from good ones by changing single bytes, which
 * ties those tests to the layout of the two formats.
 */
#include "engine/draw/texture.h"

#include <gmock/gmock.h>

#include "engine/assets/asset_kinds.h"
#include "engine/base/files.h"
#include "tests/support/set_up.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

constexpr Pixel red{255, 0, 0, 255}, green{0, 255, 0, 255};

// Two by two pixels: red below, green above.
Ref<Texture> TwoColors() {
    auto texture = Asset::Make<Texture>(2, 2);
    texture->SetPixels({red, red, green, green});
    return texture;
}

}  // namespace

TEST(Texture, SurvivesAPngFileWithItsLowestRowFirst) {
    auto read = Texture::Decode(TwoColors()->EncodePng());
    EXPECT_THAT(read->Pixels(), ElementsAre(red, red, green, green));
    // Both coordinates are clamped, to 0 and 1, which is a pixel of the upper row.
    EXPECT_EQ(read->At(-5, 99), green);
    // JPEG loses detail even at quality 100, so only the order of the rows is compared.
    auto blurred = Texture::Decode(TwoColors()->EncodeJpeg(100));
    EXPECT_GT(blurred->At(0, 1).g, blurred->At(0, 0).g);
    for (const char* damaged : {"", "no picture"}) EXPECT_THROW(Texture::Decode(damaged), ArgumentError);
    EXPECT_THROW(read->SetPixels({red}), ArgumentError);
}

TEST(Texture, HasTheColorsOfGreyAndPrintedPictures) {
    // Returns a copy, since auto drops the reference that Pixels gives; the texture needn't
    // outlive the call.
    auto read = [](const char* file) { return Texture::Decode(ReadFile(file).value())->Pixels(); };
    EXPECT_THAT(read("tests/data/grey.png"),
                ElementsAre(Pixel{0, 0, 0, 255}, Pixel{85, 85, 85, 0}, Pixel{170, 170, 170, 255},
                            Pixel{255, 255, 255, 255}));
    const Pixel printed = read("tests/data/cmyk.jpg").front();
    EXPECT_NEAR(printed.r, 200, 2);
    EXPECT_NEAR(printed.g, 100, 2);
    EXPECT_NEAR(printed.b, 50, 2);
}

TEST(Texture, RefusesAHugePictureBeforeItTakesMemory) {
    auto fails = [](const std::string& bytes) -> std::string {
        try {
            Texture::Decode(bytes);
        } catch (const ArgumentError& error) {
            return error.what();
        }
        return "none";
    };
    std::string png = TwoColors()->EncodePng(), jpeg = TwoColors()->EncodeJpeg(90);
    // In a PNG file the width and height stand at byte 16, four bytes each, highest first: 00 00
    // 40 00 is 16384. The Texture constructor would accept such a side, so the refusal must come
    // from reading. The length 8 is given because the string contains zeros.
    png.replace(16, 8, "\0\0\x40\0\0\0\x40\0", 8);
    EXPECT_EQ(fails(png), "the picture is too large: 16384 x 16384");
    // Behind the marker ff c0 come two bytes of length and one of precision, then height and width
    // with two bytes each.
    jpeg.replace(jpeg.find("\xff\xc0") + 5, 4, "\xff\xff\xff\xff");
    EXPECT_EQ(fails(jpeg), "the picture is too large: 65535 x 65535");
    EXPECT_EQ(fails("GIF89a\xff\xff\xff\xff"), "the picture is neither a PNG nor a JPEG file");
    // These begin like a JPEG file and then stop, so they count as damaged and not as an unknown
    // kind.
    for (const char* cut : {"\xff\xd8\xff", "\xff\xd8\xff\xee"})
        EXPECT_EQ(fails(cut), "the picture is damaged");
    std::string passes;
    // Each round adds the ten bytes of one more scan header.
    for (int pass = 0; pass < 200; ++pass) passes += std::string("\xff\xda\0\x08\1\1\0\0\x3f\0", 10);
    const std::string whole = TwoColors()->EncodeJpeg(90);
    // Without its last two bytes, the end marker, the picture goes on into the added scans. Below,
    // the marker stays and the same bytes lie behind the end, where they do no harm.
    EXPECT_EQ(fails(whole.substr(0, whole.size() - 2) + passes), "the picture comes in too many passes");
    EXPECT_EQ(Texture::Decode(whole + passes)->Width(), 2) << "a film may lie behind the picture";
}

TEST(Sprite, ReadsItsTextureByName) {
    auto texture = TwoColors();
    AssetFinder finder = [&](const std::string& name, std::string_view, ReferenceSource::Fits) {
        return name == "cat" ? Ref<Asset>(texture) : nullptr;
    };
    SetUp::engine_draw();
    auto sprite = AssetKinds::Read("Sprite", R"({"texture": "cat", "border": [1, 0, 1, 0]})", "panel", finder)
                      .As<Sprite>();
    EXPECT_EQ(sprite->texture, texture);
    EXPECT_EQ(sprite->area, (Rect{0, 0, 2, 2}));
    // Unfinished JSON, no texture, a name the finder doesn't know, and a misspelt key, which has
    // to fail rather than be ignored.
    for (const char* damaged : {"{", "{}", R"({"texture": "dog"})", R"({"texture": "cat", "boarder": 1})"})
        EXPECT_THROW(Sprite::Read(damaged, "panel", finder), ArgumentError);
}
