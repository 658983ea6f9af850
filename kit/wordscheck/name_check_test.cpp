/*
 * Checks the verdicts on names, the masking and the tip for the player. The fixture adds a
 * compound, queues the building of the dictionary and lets it run before each test.
 */
#include <gmock/gmock.h>

#include "kit/ui/tips_manager.h"
#include "tests/support/words_stage.h"

using namespace BKPublic::WordsCheck;

namespace {

struct NameTest : testing::Test, WordsStage {
    NameTest() {
        // Added before Init, so it reaches the dictionary when the increments are replayed. Level
        // 2 lets no counted Chinese character stand between the parts: "猫大王" passes, "猫a王"
        // doesn't.
        ShieldInfo::Instance()->AddTmp(4, "猫&王,2");
        names->Init("white_names.txt");
        Step();
    }

    // Declared before the check, so it is made earlier and destroyed later.
    Engine::World world;
    std::shared_ptr<NameCheck> names = std::make_shared<NameCheck>();
};

}  // namespace

TEST_F(NameTest, TellsWhyANameIsRefused) {
    using enum NAME_ERROR;
    struct Case {
        const char* name;
        NAME_ERROR error;
    };
    for (auto [name, error] : {
             Case{"咪咪", NONE},
             {"Mimi", NONE},
             {"ＭＩＭＩ", NONE},
             {"一二三四五六七", NONE},
             {"猫", LENGTH_INVALID},
             {"一二三四五六七八", LENGTH_INVALID},
             {"", LENGTH_INVALID},
             {"12345", NEED_EN_OR_CN_CODE},
             {"Mi mi", HANVE_INVLALID_CODE},
             {"Mimi😺", HANVE_INVLALID_CODE},
             {"笨蛋猫", HANVE_INVLALID_CODE},
             {"ＡＤＭＩＮ", HANVE_INVLALID_CODE},
             {"官方", HANVE_INVLALID_CODE},
             {"官方猫", NONE},  // Allowed as a whole.
             {"猫大王", NONE},
             {"猫a王", HANVE_INVLALID_CODE},
             {"扣1234", HANVE_INVLALID_CODE},
             {"猫1234", NONE},
             {"猫8964", HANVE_INVLALID_CODE},
             {"猫18964", NONE},
             {"※咪咪", INVALID_BEIGIN},
             {"咪※咪", NONE},
         })
        EXPECT_EQ(names->NormaNameCheck(name, false), static_cast<int>(error)) << name;
    // With this range "猫", too short above, becomes valid.
    names->SetNameLengthRange(1, 1);
    EXPECT_EQ(names->NormaNameCheck("猫", false), 0);
    // The blank inside the word stays. The first 猫 stays too, as another 猫 stands between it and
    // 王. The compound and the number give six stars.
    EXPECT_EQ(names->ShieldName("笨 蛋猫 猫王8964"), "* *猫 ******");
}

TEST_F(NameTest, TellsThePlayer) {
    SetUp::engine_ui();
    SetUp::kit_ui();
    EXPECT_FALSE(names->IsNameValid("笨蛋", true));
    EXPECT_TRUE(names->IsNameValid("咪咪", true));
    auto tips = BKPublic::UI::TipsManager::Instance();
    // Two names were checked, but only the refused one shows a tip.
    EXPECT_EQ(tips->tipsCanvas->Owner().ChildCount(), 1u);
    BKPublic::UI::TipsManager::DestroyInstance();
}
