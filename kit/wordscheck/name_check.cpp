/*
 * Builds the dictionary of forbidden names and judges or masks names with it. Init queues three
 * steps that depend on each other: fetch the lines, build the dictionary and replay the
 * increments, then apply the white list and report the end. Later changes arrive through the
 * delegates bound in the constructor. The checks convert a name to its normal text first and
 * change nothing in the object.
 */
#include "kit/wordscheck/name_check.h"

#include <algorithm>

#include "engine/base/text.h"
#include "kit/foundation/misc.h"
#include "kit/net/common_interaction.h"
#include "kit/ui/tips_manager.h"
#include "kit/wordscheck/name_check_info.h"
#include "kit/wordscheck/shield_tasks.h"
#include "kit/wordscheck/special_code.h"
#include "kit/wordscheck/white_list.h"

namespace BKPublic::WordsCheck {
namespace {

constexpr std::u16string_view contactMarkers = u"Qq扣ＱYy外歪丫企鹅", badBeginnings = u"※＃";
constexpr int contactDigits = 4;

// An account of a messenger, as "q1234".
bool HoldsContact(std::u16string name) {
    // Without a marker any number of digits passes here, as in "猫1234", while "扣1234" is refused.
    if (name.find_first_of(contactMarkers) == name.npos) return false;
    // Blanks go before the digits are counted, so they can't split a number.
    std::erase(name, u' ');
    return SpecialCode::GetSerialNumCodeNum(name) >= contactDigits;
}

}  // namespace

NameCheck::NameCheck() {
    lists_->NewAddNameFunction = {this, &NameCheck::NewAddToDict};
    lists_->NewDelNameFunction = {this, &NameCheck::NewDelToDict};
    lists_->AddRefresh({this, &NameCheck::Refresh});
}

// Must undo just what the constructor bound: the delegates hold this object's address and the
// shared lists may live longer.
void NameCheck::Forget() {
    lists_->NewAddNameFunction -= {this, &NameCheck::NewAddToDict};
    lists_->NewDelNameFunction -= {this, &NameCheck::NewDelToDict};
    lists_->RemoveRefresh({this, &NameCheck::Refresh});
}

// The object must already belong to a shared_ptr, or shared_from_this throws; so this can't be
// called from the constructor.
void NameCheck::Init(const std::string& whiteProtectName) {
    whiteProtectName_ = whiteProtectName;
    ProtectedPhrases::Reset();
    for (auto step : {&NameCheck::AddNameShield, &NameCheck::InitNameDict, &NameCheck::DealWhiteList})
        PushShieldTask({shared_from_this(), step}, 1 / 60.0f);
}

void NameCheck::AddNameShield() {
    bool audit = XB::CommonInteraction::CommonInteraction::Instance()->IsAuditVersion();
    listNameShield =
        lists_->GetByType(static_cast<int>(audit ? ShieldType::NAME_AUDIT : ShieldType::NAME))->StringList();
}

void NameCheck::InitNameDict() {
    // The dictionary refers to this member and only adds to it, so it is cleared in place before
    // the rebuild.
    starts_ = {};
    // The lines are moved out and not kept, so AddNameShield has to run before each build.
    dicStrListName.Init(std::exchange(listNameShield, {}));
    // The rebuild dropped the entries that came as increments. They are replayed in their order,
    // so a word added and then removed stays removed.
    for (const auto& [type, adds, words] : lists_->Increments())
        adds ? NewAddToDict(type, words) : NewDelToDict(type, words);
}

void NameCheck::DealWhiteList() {
    // Needs the finished dictionary, which is why this step comes last. The finish action runs
    // after a Refresh too.
    listNameShieldWhite = ApplyWhiteList(whiteProtectName_, dicStrListName);
    if (InitFinishAction) InitFinishAction();
}

// The first failing test decides the answer: "12345" has a good length but neither a letter nor a
// Chinese character. Both length bounds are inclusive and count UTF-16 units of the normal text.
int NameCheck::NormaNameCheck(const std::string& strIn, bool bShow) const {
    auto result = [&] {
        NormalText normal = WordsConvert::ShieldConvet(strIn);
        int length = static_cast<int>(normal.units.size());
        if (length < MinNameLen || length > MaxNameLen) return NAME_ERROR::LENGTH_INVALID;
        if (!(normal.traits & (Letter | Chinese))) return NAME_ERROR::NEED_EN_OR_CN_CODE;
        if (!IsNameValid(strIn, bShow)) return NAME_ERROR::HANVE_INVLALID_CODE;
        if (badBeginnings.contains(Engine::ToUtf16(strIn)[0])) return NAME_ERROR::INVALID_BEIGIN;
        return NAME_ERROR::NONE;
    };
    return static_cast<int>(result());
}

bool NameCheck::IsNameValid(const std::string& strIn, bool bShow) const {
    auto isAllowed = [allowed = NameCheckInfo::Instance()](char16_t c) { return allowed->IsValidCode(c); };
    CheckedText text{WordsConvert::ShieldConvet(strIn), {}};
    // The characters are judged as typed, the other tests use the normal text. The first failure
    // ends the chain.
    bool valid = std::ranges::all_of(Engine::ToUtf16(strIn), isAllowed) && !HoldsContact(text.normal.units) &&
                 !CheckComon::IsHaveSpecialNum(text) &&
                 !CheckComon::IsNewContainListValue(text.normal.units, dicStrListName, listNameShieldWhite);
    if (!valid && bShow)
        UI::TipsManager::Instance()->EasyShowPrompt(
            XB::International::Misc::ScanToken("名字中包含敏感字符，请修改后再提交"));
    return valid;
}

std::string NameCheck::ShieldName(const std::string& strIn) const {
    CheckedText text{WordsConvert::ShieldConvet(strIn), {}};
    Places banned;
    CheckComon::ShieldWords(text, dicStrListName, listNameShieldWhite, banned);
    CheckComon::JumpFind(text, dicStrListName, listNameShieldWhite, banned);
    CheckComon::ShieldSpecialNum(text, banned);
    // Masking waits for all three searches, so that none of them meets the stars of another.
    return CheckComon::Mask(strIn, banned);
}

void NameCheck::SetNameLengthRange(int min, int max) {
    MinNameLen = min;
    MaxNameLen = max;
}

void NameCheck::NewAddToDict(int type, const LevelWords& words) {
    // Other types are ignored. Increments count as NAME even when the lines came from NAME_AUDIT.
    if (type == static_cast<int>(ShieldType::NAME)) dicStrListName.NewAddShildWord(words);
}
void NameCheck::NewDelToDict(int type, const LevelWords& words) {
    if (type == static_cast<int>(ShieldType::NAME)) dicStrListName.NewDelShildWord(words);
}

}  // namespace BKPublic::WordsCheck
