#include "kit/ui/rich_text/tag_parser.h"

#include <gtest/gtest.h>

using namespace Pemba::UI;

TEST(TagParser, TakesOutTheTagsOfItsEffects) {
    using enum TagEffect;
    struct Case {
        std::string_view text, shown;
        std::vector<TaggedText::Element> elements;
    };
    for (const auto& [text, shown, elements] : {
             Case{"ab<u>cd</u>", "abcd", {{Underline, 2, 3, ""}}},
             Case{"<b>x</b>", "<b>x</b>", {}},
             Case{"喵😀<c=red,#00f>喵</c>", "喵😀喵", {{Colour, 3, 3, "red,#00f"}}},
             Case{"<a=1>x<color=red>y</color></a>", "x<color=red>y</color>", {{Link, 0, 20, "1"}}},
             Case{"<c=red>a<c=blue>b</c></c>", "ab", {{Colour, 1, 1, "blue"}, {Colour, 0, 1, "red"}}},
             Case{"<s>a</s><w>b</w><g=red,blue>c</g>",
                  "abc",
                  {{Strike, 0, 0, ""}, {Wobbly, 1, 1, ""}, {Gradient, 2, 2, "red,blue"}}},
             Case{"a<img=face,0,3,0.1>", "a<quad />", {{Emoji, 1, 8, "face,0,3,0.1"}}},
             Case{"<u></u>", "", {}},
             // What is no whole tag is a text like any other.
             Case{"1 < 2 <", "1 < 2 <", {}},
             Case{"<cat> <u </cat> <U> <a=1", "<cat> <u </cat> <U> <a=1", {}},
             Case{"<b=>x</b>", "<b=>x</b>", {}},
         }) {
        auto tagged = ParseText(text);
        ASSERT_TRUE(tagged) << text;
        EXPECT_EQ(tagged->shown, shown);
        EXPECT_EQ(tagged->elements, elements) << text;
    }
}

TEST(TagParser, GivesUpOnTagsThatDontCloseInOrder) {
    for (const char* text :
         {"<u>x", "</u>", "<b>x</i>", "<a=1><u>x</a></u>", "<img=face>x</img>", "<u><u></u>"})
        EXPECT_FALSE(ParseText(text)) << text;
}
