#include "bindings/modules.h"
#include "kit/wordscheck/server_pbz_task_mgr.h"
#include "kit/wordscheck/shield.h"
#include "kit/wordscheck/update_tool.h"
#include "script/lua/any_value.h"

namespace Bindings::Classes {

using namespace BKPublic;
using namespace WordsCheck;
using Lua::Pick;
using Text = const std::string&;

void bk_public_words_check(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.WordsCheck");
    module.Class<NameCheck>("NameCheck")
        .Method<&NameCheck::Init>("Init")
        .Method<&NameCheck::SetInitFinishAction>("SetInitFinishAction")
        .Method<&NameCheck::NewAddToDict>("NewAddToDict")
        .Method<&NameCheck::NewDelToDict>("NewDelToDict")
        .Method<&NameCheck::Refresh>("Refresh")
        .Method<Pick<bool(Text, bool)>(&NameCheck::IsNameValid), Pick<bool(Text)>(&NameCheck::IsNameValid)>(
            "IsNameValid")
        .Method<&NameCheck::ShieldName>("ShieldName")
        .Method<&NameCheck::SetNameLengthRange>("SetNameLengthRange")
        .Method<&NameCheck::NormaNameCheck>("NormaNameCheck")
        .New()
        .Variable<&NameCheck::InitFinishAction>("InitFinishAction")
        .Variable<&NameCheck::MinNameLen>("MinNameLen")
        .Variable<&NameCheck::MaxNameLen>("MaxNameLen");

    module.Class<ChatCheck>("ChatCheck")
        .Method<&ChatCheck::InitChannel>("InitChannel")
        .Method<&ChatCheck::SetInitFinishAction>("SetInitFinishAction")
        .Method<&ChatCheck::NewAddToDict>("NewAddToDict")
        .Method<&ChatCheck::NewDelToDict>("NewDelToDict")
        .Method<&ChatCheck::Refresh>("Refresh")
        .Method<&ChatCheck::IsShield>("IsShield")
        .Method<&ChatCheck::IsShieldEx>("IsShieldEx")
        .Method<&ChatCheck::ShieldWord>("ShieldWord")
        .Method<Pick<bool(Text, bool, Text, bool)>(&ChatCheck::IsSentenceShield)>("IsSentenceShield")
        .New()
        .Variable<&ChatCheck::InitFinishAction>("InitFinishAction")
        .Event<&ChatCheck::pFunction>("pFunction");

    module.Class<CUpdateTool>("CUpdateTool")
        .Method<&CUpdateTool::GetIniPath>("GetIniPath")
        .Method<&CUpdateTool::GetFilePath>("GetFilePath")
        .Method<&CUpdateTool::GetsTypeBysKey>("GetsTypeBysKey")
        .Method<&CUpdateTool::PostPbzVer>("PostPbzVer")
        .Method<&CUpdateTool::DelUselessPbzFile>("DelUselessPbzFile")
        .Method<&CUpdateTool::SetCodeVersionToLocalVersion>("SetCodeVersionToLocalVersion")
        .Method<&CUpdateTool::GetPbzTypeList>("GetPbzTypeList")
        .Method<&CUpdateTool::GetMaxVersion>("GetMaxVersion")
        .Method<&CUpdateTool::DelLocalPbzFolder>("DelLocalPbzFolder")
        .Method<&CUpdateTool::InitPbzIniFile>("InitPbzIniFile")
        .Method<&CUpdateTool::SetLocalPbzVersion>("SetLocalPbzVersion")
        .Method<&CUpdateTool::GetLocalPbzVersion>("GetLocalPbzVersion")
        .Method<&CUpdateTool::GetLocalPbzFileNameList>("GetLocalPbzFileNameList")
        .Method<&CUpdateTool::IsPbzVerContinuous>("IsPbzVerContinuous")
        .Method<&CUpdateTool::GetPbzVersionToPost>("GetPbzVersionToPost")
        .Method<&CUpdateTool::SaveServerPbzMaxVersionToLocal>("SaveServerPbzMaxVersionToLocal")
        .Method<&CUpdateTool::NewBuildDict>("NewBuildDict")
        .Method<&CUpdateTool::GetSaveServerPbzDataList>("GetSaveServerPbzDataList")
        .Method<&CUpdateTool::GetAddServerPbzDataList>("GetAddServerPbzDataList")
        .Method<&CUpdateTool::GetAddLocalPbzDataList>("GetAddLocalPbzDataList")
        .Method<&CUpdateTool::GetAddPbzDataList>("GetAddPbzDataList")
        .Method<&CUpdateTool::DESEncrypt>("DESEncrypt")
        .Method<&CUpdateTool::DESDecrypt>("DESDecrypt")
        .Method<&CUpdateTool::DelLocalPbzIni>("DelLocalPbzIni")
        .Method<&CUpdateTool::ClearPbzTmp>("ClearPbzTmp")
        .Method<Pick<std::string(Text)>(&CUpdateTool::ReplaceSymbol),
                Pick<char16_t(char16_t)>(&CUpdateTool::ReplaceSymbol)>("ReplaceSymbol")
        .New()
        .Variable<&CUpdateTool::lOAList>("lOAList")
        .Variable<&CUpdateTool::lCNList>("lCNList")
        .Variable<&CUpdateTool::IsInitFinish>("IsInitFinish");

    module.Class<CServerPbzTaskMgr, Singleton<CServerPbzTaskMgr>>("CServerPbzTaskMgr")
        .Method<&CServerPbzTaskMgr::SetInitFinishAction>("SetInitFinishAction")
        .Method<&CServerPbzTaskMgr::InitUpdate>("InitUpdate")
        .Method<&CServerPbzTaskMgr::SetPostVersionsTimer>("SetPostVersionsTimer")
        .Method<&CServerPbzTaskMgr::OnPostPbzVer>("OnPostPbzVer")
        .Method<&CServerPbzTaskMgr::StopPostVersionsTimer>("StopPostVersionsTimer")
        .Method<&CServerPbzTaskMgr::AddServerPbzData>("AddServerPbzData")
        .Method<&CServerPbzTaskMgr::DoServerTmpPbzTask>("DoServerTmpPbzTask")
        .Method<&CServerPbzTaskMgr::AddDoPbzTask>("AddDoPbzTask")
        .Method<&CServerPbzTaskMgr::DoUpdateServerPbzTask>("DoUpdateServerPbzTask")
        .Method<&CServerPbzTaskMgr::DoSaveServerPbzTask>("DoSaveServerPbzTask")
        .Method<&CServerPbzTaskMgr::SaveServerPbzFinish>("SaveServerPbzFinish")
        .Method<&CServerPbzTaskMgr::DoLoadLocalPbzTask>("DoLoadLocalPbzTask")
        .Method<&CServerPbzTaskMgr::DoUpdateLocalPbzTask>("DoUpdateLocalPbzTask")
        .Method<&CServerPbzTaskMgr::LoadLocalPbzFinish>("LoadLocalPbzFinish")
        .New()
        .Variable<&CServerPbzTaskMgr::ShieldUpdateCallBack>("ShieldUpdateCallBack")
        .Variable<&CServerPbzTaskMgr::InitFinishAction>("InitFinishAction");

    module.Enum<NAME_ERROR>("NAME_ERROR");
    module.Enum<ShieldType>("ShieldType", {{"NULL", ShieldType::None},
                                           {"PUBLIC", ShieldType::PUBLIC},
                                           {"LANG", ShieldType::LANG},
                                           {"NAME", ShieldType::NAME},
                                           {"SENTENCE", ShieldType::SENTENCE},
                                           {"NAME_AUDIT", ShieldType::NAME_AUDIT},
                                           {"PUBLIC_AUDIT", ShieldType::PUBLIC_AUDIT},
                                           {"ALL", ShieldType::ALL}});

    module.Class<Shield, Singleton<Shield>>("Shield")
        .Method<&Shield::InitShield>("InitShield")
        .Method<&Shield::InitShieldExtraData>("InitShieldExtraData")
        .Method<&Shield::Clear>("Clear")
        .New()
        .Variable<&Shield::nameCheck>("nameCheck")
        .Variable<&Shield::chatCheck>("chatCheck");
}

}  // namespace Bindings::Classes
