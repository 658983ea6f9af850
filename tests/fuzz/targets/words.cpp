#include "engine/base/text.h"
#include "tests/fuzz/target.h"
#include "tests/support/words_stage.h"

using namespace BKPublic::WordsCheck;
using namespace std::string_literals;

namespace {

std::shared_ptr<Shield> Start() {
    static Engine::World world;
    static GameContent content;
    static FakeGame game;
    auto shield = Shield::Instance();
    shield->InitShield(nullptr, "white_names.txt", "white_words.txt", "white_sentences.txt");
    WordsStage::Step();
    return shield;
}

// What a player says, and behind zero bytes a word that the server forbids, and its level.
const FuzzTarget target(__FILE__,
                        {"a b-a-d cat, 笨蛋糕 ＢＡＤ 8 9 6 4 #918\0cat\0001"s,
                         "kill #s('bad') the cat\0kill&cat\0002"s, "東一南 13912345678\0东&南&\0003"s},
                        [](std::string_view bytes) {
                            static const auto shield = Start();
                            auto parts = Engine::Split(std::string(bytes), "\0"s);
                            parts.resize(3);
                            const std::string& said = parts[0];
                            LevelWords words;
                            words[parts[2]] = {parts[1]};
                            for (auto type : {ShieldType::PUBLIC, ShieldType::SENTENCE})
                                shield->chatCheck->NewAddToDict(static_cast<int>(type), words);
                            shield->nameCheck->NewAddToDict(static_cast<int>(ShieldType::NAME), words);

                            auto shown = shield->chatCheck->ShieldWord(said, "");
                            if (Engine::Utf16Length(shown) != Engine::Utf16Length(said)) std::abort();
                            shield->chatCheck->IsSentenceShield(said, true, "", true);
                            shield->nameCheck->ShieldName(said);
                            shield->nameCheck->NormaNameCheck(said, false);

                            for (auto type : {ShieldType::PUBLIC, ShieldType::SENTENCE})
                                shield->chatCheck->NewDelToDict(static_cast<int>(type), words);
                            shield->nameCheck->NewDelToDict(static_cast<int>(ShieldType::NAME), words);
                        });

}  // namespace
