/*
 * Checks chat texts against two dictionaries, one of words to mask and one of sentences that stop
 * the text. InitChannel queues the steps that build them: copy the lists, fill the dictionaries,
 * apply the white lists. A check first turns its text into a CheckedText with converted units,
 * protected ranges and the first place where an entry may start, and then hands it to CheckComon.
 * Places are counted in UTF-16 units throughout, so that those found in the converted text also
 * fit the original.
 */
#include "kit/wordscheck/chat_check.h"

#include <algorithm>

#include "kit/foundation/misc.h"
#include "kit/ui/tips_manager.h"
#include "kit/wordscheck/shield_tasks.h"
#include "kit/wordscheck/special_code.h"
#include "kit/wordscheck/white_list.h"

namespace BKPublic::WordsCheck {
namespace {

constexpr int serialNumCount = 6;  // Digits that make a number to get in touch by.

}  // namespace

ChatCheck::ChatCheck() {
    lists_->NewAddChatFunction = {this, &ChatCheck::NewAddToDict};
    lists_->NewDelChatFunction = {this, &ChatCheck::NewDelToDict};
    lists_->AddRefresh({this, &ChatCheck::Refresh});
}

// The handlers hold a plain `this`, so they have to be taken back before the object dies; the
// destructor calls this as well.
void ChatCheck::Forget() {
    lists_->NewAddChatFunction -= {this, &ChatCheck::NewAddToDict};
    lists_->NewDelChatFunction -= {this, &ChatCheck::NewDelToDict};
    lists_->RemoveRefresh({this, &ChatCheck::Refresh});
}

// The object must already be owned by a shared_ptr, or shared_from_this() throws; hence this
// cannot be called from the constructor. The steps rely on their order, as each uses what the one
// before has left.
void ChatCheck::InitChannel(bool langShield, const std::string& wordsWhiteProtectName,
                            const std::string& sentenceWhiteProtectName) {
    needLangShield_ = langShield;
    wordsWhiteProtectName_ = wordsWhiteProtectName;
    sentenceWhiteProtectName_ = sentenceWhiteProtectName;
    ProtectedPhrases::Reset();
    for (auto step : {&ChatCheck::AddChatShield, &ChatCheck::InitDict, &ChatCheck::DealChatWhiteList})
        PushShieldTask({shared_from_this(), step}, 1 / 60.0f);
}

// The audit version has its own list of words and no sentences.
void ChatCheck::AddChatShield() {
    auto lines = [&](ShieldType type) { return lists_->GetByType(static_cast<int>(type))->StringList(); };
    listTotalWordsShield = lines(facts_->IsAuditVersion() ? ShieldType::PUBLIC_AUDIT : ShieldType::PUBLIC);
    listSentenceShield = facts_->IsAuditVersion() ? std::vector<std::string>() : lines(ShieldType::SENTENCE);
}

void ChatCheck::InitDict() {
    // Both dictionaries share these starts, so they are cleared once, before either is filled.
    starts_ = {};
    dicStrListWd.Init(std::exchange(listTotalWordsShield, {}));
    dicStrListSc.Init(std::exchange(listSentenceShield, {}));
    // Init knows only the lists, so changes that came in besides them are applied again on top, in
    // their order.
    for (const auto& [type, adds, words] : lists_->Increments())
        adds ? NewAddToDict(type, words) : NewDelToDict(type, words);
}

// Comes last because the white lists are matched with the finished dictionaries. Only then is the
// end of the build reported.
void ChatCheck::DealChatWhiteList() {
    listWordsShieldWhite = ApplyWhiteList(wordsWhiteProtectName_, dicStrListWd);
    listSentenceShieldWhite = ApplyWhiteList(sentenceWhiteProtectName_, dicStrListSc);
    if (InitFinishAction) InitFinishAction();
}

// The order counts: links are dealt with in the converted text before the protected ranges are
// read from it, and firstEntry is a place in that same text.
CheckedText ChatCheck::Prepare(const std::string& strIn, const std::string& strOutProtect) const {
    CheckedText text{WordsConvert::ShieldConvet(strIn), {}};
    SpecialCode::ProtectLink(text.normal);
    text.ranges = ProtectedRanges(text.normal, strOutProtect);
    text.firstEntry = starts_.NextIn(text.normal.units, 0);
    return text;
}

// Searches the converted text but masks the original, so the conversion must keep each unit at its
// place.
std::string ChatCheck::ShieldWord(const std::string& strIn, const std::string& strOutProtect) const {
    return CheckComon::Mask(strIn, BannedPlaces(Prepare(strIn, strOutProtect)));
}

// The three searches add to one list. Places may repeat or come out of order, which does no harm
// to masking.
Places ChatCheck::BannedPlaces(const CheckedText& text) const {
    Places banned;
    CheckComon::ShieldWords(text, dicStrListWd, listWordsShieldWhite, banned);
    CheckComon::JumpFind(text, dicStrListWd, listWordsShieldWhite, banned);
    CheckComon::ShieldSpecialNum(text, banned);
    return banned;
}

bool ChatCheck::IsSentenceShield(const std::string& strIn, bool bSerialNum, const std::string& strOutProtect,
                                 bool bCheckPhoneNum) const {
    return IsSentenceShield(Prepare(strIn, strOutProtect), bSerialNum, bCheckPhoneNum);
}

// Looks at the text without its blanks and protected ranges, so "免 费金币" is found like "免费金币". The
// copy is made only if there is something to take out.
bool ChatCheck::IsSentenceShield(const CheckedText& text, bool bSerialNum, bool bCheckPhoneNum) const {
    if (facts_->IsAuditVersion()) return false;
    std::u16string dense;
    bool hasGaps = text.normal.traits & Blank || !text.ranges.Empty();
    if (hasGaps) {
        dense = text.normal.units;
        text.ranges.Blank(dense);
        std::erase(dense, u' ');
    }
    const std::u16string& plain = hasGaps ? dense : text.normal.units;
    if (bSerialNum && text.normal.traits & SerialCode &&
        SpecialCode::GetSerialNumCodeNum(plain) >= serialNumCount)
        return true;
    if (bCheckPhoneNum && text.normal.traits & PhoneStart && SpecialCode::CheckPhoneNumber(plain))
        return true;
    // firstEntry belongs to the text with gaps. In "x 免费金币" it may be 2, but without the blank the
    // entry starts at 1 and would be missed, so the search begins at 0.
    return CheckComon::IsNewContainListValue(plain, dicStrListSc, listSentenceShieldWhite,
                                             hasGaps ? 0 : text.firstEntry);
}

bool ChatCheck::IsShieldEx(const std::string& strIn, bool bSerialNum, const std::string& strOutProtect,
                           bool bCheckPhoneNum) const {
    CheckedText text = Prepare(strIn, strOutProtect);
    // A place that already holds "*" is no change, so a text that was masked before is not stopped
    // for its stars.
    auto changes = [&](std::size_t place) { return text.normal.units[place] != u'*'; };
    return std::ranges::any_of(BannedPlaces(text), changes) ||
           IsSentenceShield(text, bSerialNum, bCheckPhoneNum);
}

bool ChatCheck::IsShield(const std::string& strIn, bool bSerialNum, const std::string& strOutProtect,
                         bool bShow, bool bCheckPhoneNum) const {
    bool stops = IsShieldEx(strIn, bSerialNum, strOutProtect, bCheckPhoneNum);
    if (stops && bShow)
        UI::TipsManager::Instance()->EasyShowPrompt(
            XB::International::Misc::ScanToken("有敏感词汇，请修改后再提交"));
    return stops;
}

// Changes to lists of other types get null here and are dropped by the two callers.
DictStringList* ChatCheck::DictionaryOf(int type) {
    if (type == static_cast<int>(ShieldType::PUBLIC)) return &dicStrListWd;
    if (type == static_cast<int>(ShieldType::SENTENCE)) return &dicStrListSc;
    return nullptr;
}

void ChatCheck::NewAddToDict(int type, const LevelWords& words) {
    if (DictStringList* dictionary = DictionaryOf(type)) dictionary->NewAddShildWord(words);
}
void ChatCheck::NewDelToDict(int type, const LevelWords& words) {
    if (DictStringList* dictionary = DictionaryOf(type)) dictionary->NewDelShildWord(words);
}

}  // namespace BKPublic::WordsCheck
