/*
 * Finds the text for a login error code and brings it to the player. GetErrorMsg only returns it;
 * ShowErrorTipPanel shows it as a prompt or, for 102 and 103, offers it to the minors' panel and
 * then to OnAntiIndulgence. Both share one table and one fallback text.
 */
#include "kit/net/error_tip_mgr.h"

#include <map>

#include "engine/base/text.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::Login {
namespace {

// The codes have gaps, and several may share a text, as 19 and 20 do.
const std::map<int, std::string> errorCodeTable{
    {1, "帐号或密码错误"},
    {2, "帐号使用中"},
    {3, "服务器满员"},
    {4, "角色名已存在"},
    {5, "登录失败"},
    {6, "创建失败"},
    {9, "版本不匹配"},
    {11, "名字包含不合法字符"},
    {13, "帐号或ip因密码错误次数过多被锁定"},
    {14, "帐号已注销"},
    {15, "帐号被冻结"},
    {19, "服务器繁忙"},
    {20, "服务器繁忙"},
    {21, "角色ID创建失败"},
    {22, "数据库异常"},
    {23, "该帐号不存在"},
    {24, "过期的连接"},
    {25, "服务器重启中"},
    {26, "执行移民中"},
    {27, "服务器维护中"},
    {28, "角色信息错误"},
    {29, "角色创建中，请稍后重试"},
    {41, "帐号不存在"},
    {42, "返回码错误"},
    {43, "网络错误"},
    {52, "account格式不正确,必须为邮箱格式"},
    {86, "霁川昵称不存在"},
    {98, "其他-不允许登录"},
    {99, "帐号未激活"},
    {100, "KTX鉴权码获取失败"},
    {102,
     "根据防沉迷规则，未成年人帐号只允许在周五、周六、周日（调休工作日除外）的20时至21时进行游戏，其他时间无"
     "法登录（不区分是否为法定节假日），请合理安排游戏时间，享受健康生活！"},
    {103, "根据防沉迷规则，您今日累计游戏时长已达上限，无法继续游戏。请合理安排游戏时间，注意休息"},
    {104, "当前IP在线帐号过多，无法继续登录其他帐号"},
    {110, "游客登录功能已关闭，请使用帐号登录"},
    {122, "第3方帐号登录失败,accont=xxxxxxx@token模式时"},
    {123, "手机注册帐号,且未设置字母帐号，请先登录7461邮箱设置字母帐号"},
    {193, "岚禾通网站密码已停用，请使用游戏密码登录"},
    {195, "帐号处于风险状态，请强制让玩家修改密码"},
    {197, "岚禾通行证密码修改导致设备密码变动"},
    {216, "该帐号正在注销中，如需使用，请前往撤销注销（岚禾霁川官网-帮助中心-帐号相关-取消注销）"},
    {218, "登录异常，身份证绑定的通行证数量过多"},
    {631, "岚禾通行证错误"},
    {4039, "当前IP在线帐号过多，无法继续登录其他帐号"},
    {5088, "当前网络环境无法登录（5088）"},
};

constexpr auto unknownCode = "未知错误码: {0}";

}  // namespace

// Fills in the number itself: 7 isn't in the table and gives "未知错误码: 7".
std::string ErrorTipMgr::GetErrorMsg(int iErrorCode) const {
    auto entry = errorCodeTable.find(iErrorCode);
    return entry == errorCodeTable.end() ? Engine::Format(unknownCode, iErrorCode) : entry->second;
}

void ErrorTipMgr::ShowErrorTipPanel(int errorCode) const {
    // 100 shows nothing, although GetErrorMsg has a text for it.
    if (errorCode == 0 || errorCode == 100) return;
    auto entry = errorCodeTable.find(errorCode);
    // "{0}" stays in the text here, as the number travels beside it in the parameters.
    std::string message = entry == errorCodeTable.end() ? unknownCode : entry->second;
    TextMap parameters{{"{0}", std::to_string(errorCode)}};
    // OnAntiIndulgence gets no parameters, which is enough because the texts of 102 and 103 hold
    // no "{0}".
    if (errorCode != 102 && errorCode != 103) {
        UI::TipsManager::Instance()->EasyShowPrompt(message, parameters);
    } else if (!openMinorsPanel || !openMinorsPanel(message, parameters)) {
        if (OnAntiIndulgence) OnAntiIndulgence(errorCode, message);
    }
}

}  // namespace BKPublic::Login
