#include <hs/hs.h>

#include <random>
#include <set>

#include "benchmarks/ratio.h"
#include "engine/assets/bundle_writer.h"
#include "engine/base/text.h"
#include "tests/support/words_stage.h"

using namespace BKPublic::WordsCheck;

namespace {

std::u16string RandomText(std::mt19937& random, std::size_t length) {
    std::u16string text;
    while (text.size() < length) text += static_cast<char16_t>(0x4E00 + random() % 3000 * 6);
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
        package.Add("TextAsset", name, "免&费&币,5\n");
    Engine::ReplaceFile(Engine::Application::PersistentFolder() / "PubUI/com.brasko.textcheckdata",
                        package.Write());
}

volatile int sink = 0;

}  // namespace

int main() {
    std::mt19937 random(7);
    const auto words = RandomWords(random, 10'000);
    WordsStage stage;
    Engine::World world;
    InstallDictionary(words);

    auto chat = std::make_shared<ChatCheck>();
    chat->InitChannel(true, "", "");
    double longest = 0;
    for (int i = 0; i < 60; ++i) longest = std::max(longest, Bench::SecondsOf([&] { stage.Step(1); }));
    std::printf("%6.2f ms in the longest frame while 10,000 words load (wanted: at most 4)%s\n",
                longest * 1000, longest > 0.004 ? "  MISSED" : "");

    KnownSearch known(words);
    std::string line = Engine::ToUtf8(RandomText(random, 30)),
                longText = Engine::ToUtf8(RandomText(random, 10'000));
    DictStringList dictionary(DictionaryKind::Words);
    std::vector<std::string> lines;
    for (const std::string& word : words) lines.push_back(word + ",1");
    dictionary.Init(lines);
    CheckedText prepared{WordsConvert::ShieldConvet(line), {}};

    auto repeat = [](int times, auto work) {
        return [=] {
            for (int i = 0; i < times; ++i) sink = sink + work();
        };
    };
    auto search = [&](const std::string& text) { return [&] { return known.Count(text); }; };
    auto check = [&](const std::string& text) {
        return [&] { return chat->IsShieldEx(text, true, "", true); };
    };
    auto find = [&] {
        Places banned;
        CheckComon::ShieldWords(prepared, dictionary, {}, banned);
        return static_cast<int>(banned.size());
    };
    Bench::Ratio("the words in a line of 30 characters", "Hyperscan", 0.4, repeat(1000, find),
                 repeat(1000, search(line)));
    Bench::Ratio("the whole check of that line", "Hyperscan", 1.5, repeat(1000, check(line)),
                 repeat(1000, search(line)));
    Bench::Ratio("the whole check of 10,000 characters", "Hyperscan", 1, repeat(10, check(longText)),
                 repeat(10, search(longText)));
}
