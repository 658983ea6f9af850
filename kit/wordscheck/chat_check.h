#pragma once

#include <memory>

#include "kit/net/common_interaction.h"
#include "kit/wordscheck/check_comon.h"
#include "kit/wordscheck/shield_info.h"

namespace BKPublic::WordsCheck {

// Finds what must not stand in a chat: forbidden words, which it masks, and sentences, numbers and phone
// calls, which stop the whole text. Its dictionaries are built over some frames; until then they are empty.
class ChatCheck : public std::enable_shared_from_this<ChatCheck> {
public:
    using FinishAction = Engine::Delegate<void()>;
    using Event = Engine::Event<ShieldType, std::vector<std::string>>;
    using CallBack = Event::Handler;

    ChatCheck();
    ~ChatCheck() { Forget(); }
    void Forget();  // It hears no more of changes.

    // The names are those of lists of words and of sentences that are allowed; either may be empty.
    void InitChannel(bool langShield, const std::string& wordsWhiteProtectName,
                     const std::string& sentenceWhiteProtectName);
    void Refresh() { InitChannel(needLangShield_, wordsWhiteProtectName_, sentenceWhiteProtectName_); }
    void SetInitFinishAction(const FinishAction& action) { InitFinishAction = action; }

    // The text with "*" in place of what is forbidden. `strOutProtect` names places that stay, "0,3|8,9".
    std::string ShieldWord(const std::string& strIn, const std::string& strOutProtect) const;
    // The whole text must be stopped.
    bool IsSentenceShield(const std::string& strIn, bool bSerialNum, const std::string& strOutProtect,
                          bool bCheckPhoneNum) const;
    bool IsShieldEx(const std::string& strIn, bool bSerialNum, const std::string& strOutProtect,
                    bool bCheckPhoneNum) const;  // Either of the two.
    bool IsShield(const std::string& strIn, bool bSerialNum, const std::string& strOutProtect, bool bShow,
                  bool bCheckPhoneNum) const;  // And tells the player.

    void NewAddToDict(int type, const LevelWords& words);
    void NewDelToDict(int type, const LevelWords& words);

    FinishAction InitFinishAction;
    Event pFunction;

private:
    void AddChatShield();
    void InitDict();
    void DealChatWhiteList();

    CheckedText Prepare(const std::string& strIn, const std::string& strOutProtect) const;
    Places BannedPlaces(const CheckedText& text) const;
    bool IsSentenceShield(const CheckedText& text, bool bSerialNum, bool bCheckPhoneNum) const;
    DictStringList* DictionaryOf(int type);

    using Facts = XB::CommonInteraction::CommonInteraction;
    std::shared_ptr<ShieldInfo> lists_ = ShieldInfo::Instance();
    std::shared_ptr<Facts> facts_ = Facts::Instance();
    bool needLangShield_ = false;
    std::string wordsWhiteProtectName_, sentenceWhiteProtectName_;
    std::vector<std::string> listTotalWordsShield, listSentenceShield;
    EntryStarts starts_;  // Of both dictionaries.
    DictStringList dicStrListWd{DictionaryKind::Words, starts_},
        dicStrListSc{DictionaryKind::Sentences, starts_};
    WhiteLines listWordsShieldWhite, listSentenceShieldWhite;
};

}  // namespace BKPublic::WordsCheck
