#pragma once

#include <memory>

#include "kit/wordscheck/check_comon.h"
#include "kit/wordscheck/shield_info.h"

namespace BKPublic::WordsCheck {

enum class NAME_ERROR { NONE, LENGTH_INVALID, NEED_EN_OR_CN_CODE, HANVE_INVLALID_CODE, INVALID_BEIGIN };

// Tells whether players and devices may be called so. Its dictionary is built over some frames; until then it
// is empty.
class NameCheck : public std::enable_shared_from_this<NameCheck> {
public:
    using FinishAction = Engine::Delegate<void()>;

    NameCheck();
    ~NameCheck() { Forget(); }
    void Forget();  // It hears no more of changes.

    void Init(const std::string& whiteProtectName);  // A list of allowed names, or nothing.
    void Refresh() { Init(whiteProtectName_); }
    void SetInitFinishAction(const FinishAction& action) { InitFinishAction = action; }

    int NormaNameCheck(const std::string& strIn, bool bShow) const;  // A number of NAME_ERROR.
    bool IsNameValid(const std::string& strIn, bool bShow) const;    // Whatever its length is.
    bool IsNameValid(const std::string& strIn) const { return IsNameValid(strIn, false); }
    std::string ShieldName(const std::string& strIn) const;  // With "*" in place of what is forbidden.
    void SetNameLengthRange(int min, int max);

    void NewAddToDict(int type, const LevelWords& words);
    void NewDelToDict(int type, const LevelWords& words);

    FinishAction InitFinishAction;
    int MinNameLen = 2, MaxNameLen = 7;

private:
    void AddNameShield();
    void InitNameDict();
    void DealWhiteList();

    std::shared_ptr<ShieldInfo> lists_ = ShieldInfo::Instance();
    std::string whiteProtectName_;
    std::vector<std::string> listNameShield;
    EntryStarts starts_;
    DictStringList dicStrListName{DictionaryKind::Names, starts_};
    WhiteLines listNameShieldWhite;
};

}  // namespace BKPublic::WordsCheck
