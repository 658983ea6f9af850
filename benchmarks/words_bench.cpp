#include <hs/hs.h>

#include <random>
#include <set>

#include "benchmarks/ratio.h"
#include "engine/assets/bundle_writer.h"
#include "engine/base/text.h"
#include "tests/support/words_stage.h"

using namespace BKPublic::WordsCheck;

namespace {

// Of some 3,000 simplified characters, as dictionaries and most players write.
std::u16string RandomText(std::mt19937& random, std::size_t length) {
    static const std::u16string characters = [] {
        std::u16string all;
        for (char16_t c = 0x4E00; c < 0x9FA0; c += 6)
            if (WordsConvert::ShieldConvet(Engine::ToUtf8(std::u16string{c})).units[0] == c) all += c;
        return all;
    }();
    std::u16string text;
    while (text.size() < length) text += characters[random() % characters.size()];
    return text;
}

std::vector<std::string> RandomWords(std::mt19937& random, std::size_t count) {
    std::set<std::u16string> words;
    while (words.size() < count) words.insert(RandomText(random, 2 + random() % 3));
    std::vector<std::string> texts;
    for (const auto& word : words) texts.push_back(Engine::ToUtf8(word));
    return texts;
}

// The fastest search for many words that we know.
class KnownSearch {
public:
    explicit KnownSearch(const std::vector<std::string>& words) {
        std::vector<const char*> texts;
        std::vector<std::size_t> lengths;
        for (const std::string& word : words) {
            texts.push_back(word.data());
            lengths.push_back(word.size());
        }
        std::vector<unsigned> flags(words.size()), ids(words.size());
        hs_compile_error_t* error = nullptr;
        if (hs_compile_lit_multi(texts.data(), flags.data(), ids.data(), lengths.data(),
                                 static_cast<unsigned>(words.size()), HS_MODE_BLOCK, nullptr, &database_,
                                 &error) != HS_SUCCESS)
            throw Engine::Error(error->message);
        hs_alloc_scratch(database_, &scratch_);
    }
    ~KnownSearch() {
        hs_free_scratch(scratch_);
        hs_free_database(database_);
    }
    int Count(const std::string& text) const {
        int count = 0;
        auto found = [](unsigned, unsigned long long, unsigned long long, unsigned, void* counted) {
            ++*static_cast<int*>(counted);
            return 0;
        };
        hs_scan(database_, text.data(), static_cast<unsigned>(text.size()), 0, scratch_, found, &count);
        return count;
    }

private:
    hs_database_t* database_ = nullptr;
    hs_scratch_t* scratch_ = nullptr;
};

// The update of a dictionary package, as the phone keeps it.
void InstallDictionary(const std::vector<std::string>& words) {
    Engine::BundleWriter package("com.brasko.textcheckdata");
    std::string lines;
    for (const std::string& word : words) lines += word + ",1\n";
    package.Add("TextAsset", "common_chat", lines);
    for (const char* name : {"cn_chat", "common_blackchat", "cn_blackchat"})
        package.Add("TextAsset", name, "免费&金币,5\n点击链接领取,1\n");
    Engine::ReplaceFile(Engine::Application::PersistentFolder() / "PubUI/com.brasko.textcheckdata",
                        package.Write());
}

volatile int sink = 0;

double LongestFrameOfALoad() {
    ShieldInfo::DestroyInstance();
    BKPublic::PubABManager::Clean();
    auto chat = std::make_shared<ChatCheck>();
    chat->InitChannel(true, "", "");
    double longest = 0;
    for (int i = 0; i < 20; ++i) longest = std::max(longest, Bench::SecondsOf([] { WordsStage::Step(1); }));
    return longest * 1000;
}

}  // namespace

int main() {
    std::mt19937 random(7);
    const auto words = RandomWords(random, 10'000);
    WordsStage stage;
    Engine::World world;
    InstallDictionary(words);
    double longest = LongestFrameOfALoad();
    for (int i = 0; i < 20; ++i) longest = std::min(longest, LongestFrameOfALoad());
    std::printf("%6.2f ms in the longest frame while 10,000 words load (wanted: at most 4)%s\n", longest,
                longest > 4 ? "  MISSED" : "");

    auto chat = std::make_shared<ChatCheck>();
    chat->InitChannel(true, "", "");
    stage.Step();
    EntryStarts starts;
    DictStringList dictionary(DictionaryKind::Words, starts);
    dictionary.Init(ShieldInfo::Instance()->GetByType(1)->StringList());
    KnownSearch known(words);

    struct Text {
        std::string text;
        CheckedText prepared;
    };
    auto makeTexts = [&](std::size_t count, std::size_t length) {
        std::vector<Text> texts;
        while (texts.size() < count) {
            std::string text = Engine::ToUtf8(RandomText(random, length));
            texts.push_back({text, {WordsConvert::ShieldConvet(text), {}}});
        }
        return texts;
    };
    auto each = [](const std::vector<Text>& texts, auto work) {
        return [&texts, work] {
            for (const Text& text : texts) sink = sink + work(text);
        };
    };
    auto search = [&](const Text& text) { return known.Count(text.text); };
    auto check = [&](const Text& text) { return chat->IsShieldEx(text.text, true, "", true); };
    auto find = [&](const Text& text) {
        Places banned;
        CheckComon::ShieldWords(text.prepared, dictionary, {}, banned);
        return static_cast<int>(banned.size());
    };
    auto lines = makeTexts(1000, 30), longTexts = makeTexts(10, 10'000);
    Bench::Ratio("the words in a line of 30 characters", "Hyperscan", 0.4, each(lines, find),
                 each(lines, search));
    Bench::Ratio("the whole check of such a line", "Hyperscan", 1.5, each(lines, check), each(lines, search));
    Bench::Ratio("the words in a text of 10,000 characters", "Hyperscan", 1, each(longTexts, find),
                 each(longTexts, search));
}
