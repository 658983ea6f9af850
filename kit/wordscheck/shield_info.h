#pragma once

#include <array>
#include <optional>

#include "engine/base/delegate.h"
#include "kit/foundation/singleton.h"
#include "kit/wordscheck/dict_string_list.h"
#include "kit/wordscheck/shield_type.h"
#include "kit/wordscheck/words_list.h"

namespace BKPublic::WordsCheck {

// The word lists, and the checks that are to hear of their changes. Types are numbers of ShieldType, as
// scripts and servers tell them.
class ShieldInfo : public Singleton<ShieldInfo> {
public:
    using RefreshHook = Engine::Delegate<void()>;
    using WordsChanged = Engine::Delegate<void(int type, const LevelWords& words)>;

    WordsList* GetByType(int type);  // Read when it is first asked for; nothing for a type without a list.
    std::string GetVersion(int) const { return ""; }  // The lists' files have none.

    // These let the checks read their lists anew.
    void UpdateFileInfo(int type, const std::vector<std::string>& lines, const std::string& version);
    void AddTmp(int type, const std::string& line) { AddTmp(type, std::vector{line}); }
    void AddTmp(int type, const std::vector<std::string>& lines);
    void RemoveTmp(int type, const std::string& line) { RemoveTmp(type, std::vector{line}); }
    void RemoveTmp(int type, const std::vector<std::string>& lines);
    void ClearTmp(int type);
    void AddRefresh(const RefreshHook& hook);
    void RemoveRefresh(const RefreshHook& hook);

    // What the server adds and removes goes to the check that was made last. It stays known, because a check
    // that reads its lists anew needs all of it again.
    struct Increment {
        int type;
        bool adds;
        LevelWords words;
    };
    void OnNewAddTmpShieldChanged(int type, const LevelWords& words);
    void OnNewDelTmpShieldChanged(int type, const LevelWords& words);
    const std::vector<Increment>& Increments() const { return increments_; }

    WordsChanged NewAddChatFunction, NewAddNameFunction, NewDelChatFunction, NewDelNameFunction;

private:
    void Change(int type, auto change);
    void Refresh();

    std::array<std::optional<WordsList>, 5> allWordsList;
    std::vector<RefreshHook> listRefresh;
    std::vector<Increment> increments_;
};

}  // namespace BKPublic::WordsCheck
