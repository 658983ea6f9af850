/*
 * Lays out short texts and checks what the layout hands out: lines, character places, sizes and
 * the vertices that Fill writes. Indices in the expectations count UTF-16 units, tags included, so
 * they can be read off the test strings. The last two tests turn to Font itself: how it falls back
 * on another font, and how its glyph picture grows and makes room again.
 */
#include "engine/draw/text_layout.h"

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/base/text.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

// Without settings nothing wraps, since no area is given to fit the lines to. A test that passes
// its own settings has wrapping on by default.
TextLayout LayOut(std::string_view text, const TextSettings& settings = {.wrap = false}) {
    return {text, settings};
}

}  // namespace

TEST(TextLayout, GivesEveryCharacterItsFourVertices) {
    std::string text = "<b>喵</b> 😀<quad size=30/>x";
    TextLayout layout = LayOut(text);
    Mesh mesh;
    layout.Fill(mesh);
    ASSERT_EQ(mesh.vertices.size(), Utf16Length(text) * 4);
    ASSERT_EQ(layout.Characters().size(), Utf16Length(text) + 1);
    auto width = [&](std::size_t i) {
        return mesh.vertices[i * 4 + 1].position.x - mesh.vertices[i * 4].position.x;
    };
    // Units 0 to 2 are "<b>", 4 to 7 "</b>", 8 is the space, 10 the second half of the emoji and
    // 11 to 25 the quad tag. The reserved width stands at the tag's first unit, so 12 and 24 are
    // empty.
    for (std::size_t blank : {0, 2, 4, 7, 8, 10, 12, 24}) EXPECT_EQ(width(blank), 0) << blank;
    EXPECT_GT(width(3), 10);
    EXPECT_EQ(width(11), 30);
    EXPECT_GT(mesh.vertices[12].position.y, mesh.vertices[15].position.y);
    EXPECT_LT(layout.Characters()[11].left, layout.Characters()[26].left);
}

TEST(TextLayout, ShowsTagsAsTextUnlessTheyCloseInOrder) {
    float plain = LayOut("ab").Size().x;
    for (const char* text :
         {"<b></b>ab", "a<color=red>b</color>", "<i><size=24>ab</size></i>", "a<color=#f00>b</color>"})
        EXPECT_NEAR(LayOut(text).Size().x, plain, 1) << text;
    // In "<b><i>ab</b></i>" the </b> meets an open <i> and pairs with nothing, while </i> still
    // closes its tag; only the b tags show and widen the text.
    for (const char* text : {"<b>ab", "<b><i>ab</b></i>", "<u>ab</u>", "ab<", "ab</b>"})
        EXPECT_GT(LayOut(text).Size().x, plain + 5) << text;
}

TEST(TextLayout, TakesWhateverOtherPeopleWrite) {
    // Unit 0 is the unfinished "<", 3 to 5 are the real tag and 7 to 10 its closing one. The </b>
    // at 11 has nothing left to close, so it is shown.
    TextLayout unfinished = LayOut("<b <b>x</b></b>");  // The second "<" begins a new tag.
    EXPECT_GT(unfinished.Characters()[0].width, 0);
    EXPECT_EQ(unfinished.Characters()[3].width, 0);
    EXPECT_GT(unfinished.Characters()[11].width, 0);
    float line = LayOut("x").Size().y;
    // 1e38 fits into a float, but the side times such a width is infinite, and the limit of 512
    // has to hold there too. A size of nan falls back to the size of the text around it.
    for (const char* text : {"<quad size=1e38 width=1e38>", "<quad size=nan width=-5>", "<quad size=inf>",
                             "<size=1e38>x</size>", "<size=99999999999>x</size>", "<size=nan>x</size>"}) {
        TextLayout layout = LayOut(text);
        EXPECT_LE(layout.Size().x, 512) << text;
        EXPECT_GE(layout.Size().y, line) << text;
    }
}

TEST(TextLayout, BreaksLinesBetweenWordsAndChineseCharacters) {
    auto starts = [](std::string_view text, float width) {
        TextSettings settings;
        settings.area = {width, 100};
        std::vector<int> starts;
        for (const TextLine& line : LayOut(text, settings).Lines()) starts.push_back(line.firstCharacter);
        return starts;
    };
    EXPECT_THAT(starts("喵喵喵喵喵", 24 * 2 + 1), ElementsAre(0, 2, 4));
    // Two cats would fit, but the comma would then open the second line, so the break moves back
    // by one: a cat, a cat with the comma, two cats.
    EXPECT_THAT(starts("喵喵，喵喵", 24 * 2 + 1), ElementsAre(0, 1, 3));  // No line begins with a comma.
    EXPECT_THAT(starts("kitten kitten", 100), ElementsAre(0, 7));
    // A newline belongs to the line that it ends. The last one opens an empty line at 5, the place
    // behind the text.
    EXPECT_THAT(starts("a\n\nb\n", 100), ElementsAre(0, 2, 3, 5));
    EXPECT_THAT(starts("", 100), ElementsAre(0));
    // A word wider than the area has to break inside: nine letters, three to a line.
    EXPECT_EQ(starts("iiiiiiiii", LayOut("iii").Size().x + 1).size(), 3);
}

TEST(TextLayout, AlignsInItsAreaAndFindsTheCharacterAtAPoint) {
    TextSettings settings{.alignment = Alignment::LowerRight, .area = {200, 100}};
    // The pivot in the corner makes the area span 0 to 200 and 0 to 100, so the last line ends at
    // x = 200 and stands on y = 0.
    settings.pivot = {0, 0};
    TextLayout layout = LayOut("喵喵\n喵", settings);
    EXPECT_EQ(layout.Characters()[4].left, 200);
    EXPECT_EQ(layout.Characters()[3].left, 200 - 24);
    EXPECT_EQ(layout.Lines()[1].top, layout.Lines()[1].height);
    // The upper line spans 152 to 200 and its characters meet at 176. The point 170 is nearer to
    // 176 than to 152, hence place 1. Far to the right the caret stops at 2, before the newline.
    EXPECT_EQ(layout.CharacterAt({170, layout.Lines()[0].top - 1}), 1);
    EXPECT_EQ(layout.CharacterAt({500, layout.Lines()[0].top - 1}), 2);
    EXPECT_EQ(layout.CharacterAt({500, 0}), 4);
}

TEST(TextLayout, ChoosesTheLargestSizeThatFits) {
    TextSettings settings{.bestFit = true, .smallestSize = 10, .largestSize = 60, .area = {100, 100}};
    int size = LayOut("喵喵喵喵", settings).FontSize();
    EXPECT_LE(LayOut("喵喵喵喵", settings).Size().y, 100);
    EXPECT_EQ(size, 42);  // Two lines of two characters.
    settings.scale = 2;
    // FontSize counts pixels, so twice the scale gives about 84. An odd size such as 85 may fit as
    // well, which has no counterpart at scale 1.
    EXPECT_NEAR(LayOut("喵喵喵喵", settings).FontSize(), size * 2, 1);
}

TEST(Font, TakesWhatItLacksFromTheNextOne) {
    auto latin = Font::Decode(ReadFile("tests/data/latin.ttf").value()), usual = Font::Default();
    EXPECT_NE(latin->Advance(U'a', 30), usual->Advance(U'a', 30));
    EXPECT_TRUE(latin->Has(U'猫'));
    const Glyph cat = latin->Draw(U'猫', 30), same = usual->Draw(U'猫', 30);
    EXPECT_EQ(cat.advance, same.advance);
    // The same glyph may lie elsewhere in each font's picture, so pixels are compared counting
    // from the corner of its area.
    auto pixelsOf = [](const Font& font, Rect area) {
        std::vector<int> alphas;
        for (float y = 0; y < area.height; ++y)
            for (float x = 0; x < area.width; ++x)
                alphas.push_back(
                    font.Picture()->At(static_cast<int>(area.x + x), static_cast<int>(area.y + y)).a);
        return alphas;
    };
    EXPECT_EQ(pixelsOf(*latin, cat.area), pixelsOf(*usual, same.area));
    latin->Unload();
}

TEST(Font, GivesWhatNobodyHasAFixedWidth) {
    auto font = Font::Default();
    EXPECT_TRUE(font->Has(U'猫'));
    constexpr char32_t nobodys = 0x10fffd;
    EXPECT_FALSE(font->Has(nobodys));
    EXPECT_EQ(font->Advance(nobodys, 30), 30);
    EXPECT_EQ(font->Advance(U'猫', 30), 30);
    Glyph before = font->Draw(U'猫', 30);
    for (char32_t c = U'一'; c < U'一' + 800; ++c) font->Draw(c, 30);  // The picture grows on the way.
    EXPECT_EQ(font->Draw(U'猫', 30).area, before.area);
    int edition = Font::Edition();
    // Draws 800 more glyphs at each size until the edition changes, which is the only way out of
    // this loop.
    for (int size = 20; Font::Edition() == edition; ++size)
        for (char32_t c = U'一'; c < U'一' + 800; ++c) font->Draw(c, size);
    EXPECT_LE(font->Picture()->Height(), 4096);
    EXPECT_GT(font->Draw(U'喵', 40).area.width, 0);  // There is room again.
    EXPECT_THROW(Font::Decode("no font"), ArgumentError);
}
