#include "kit/identity/certificates/cert_error.h"

#include <map>

#include "kit/account/account_ui.h"
#include "kit/identity/certificates/cert_ui_manager.h"

namespace BKPublic::Cert {
namespace {

using Texts = std::map<std::string_view, const char*>;

constexpr auto systemError = "未知系统错误({0})";

const Texts s_ErrorSendQLCode = {{"0", "验证码已发送到霁川，请注意查收"},
                                 {"10000", systemError},
                                 {"10132", "验证码发送失败，请重试"},
                                 {"19905", systemError},
                                 {"19903", "发送失败，请重试"},
                                 {"-93", systemError},
                                 {"w3001", "请输入验证码"},
                                 {"w3002", "请输入正确的验证码"}};

const Texts s_ErrorInstall = {{"10000", systemError},  {"10132", "验证码已过期，请重新获取验证码"},
                              {"10131", "验证码错误"}, {"10367", "你需要通过帐号双重认证后才能登录游戏"},
                              {"19905", systemError},  {"19903", "帐号双重认证失败"},
                              {"-93", systemError}};

const Texts s_ErrorSendPhoneCode = {{"0", "验证码发送成功，请注意查收"},
                                    {"20", systemError},
                                    {"22", systemError},
                                    {"23", "帐号不存在"},
                                    {"250", systemError},
                                    {"251", "该关联手机未生效"},
                                    {"252", systemError},
                                    {"10000", systemError},
                                    {"10001", systemError},
                                    {"10132", "验证码发送失败，请重试"},
                                    {"10701", "错误的手机号格式"},
                                    {"19905", systemError},
                                    {"19903", "验证码发送失败，请重新获取"},
                                    {"-93", systemError},
                                    {"w3001", "请输入验证码"},
                                    {"w3002", "请输入正确的验证码"},
                                    {"w3003", "请先获取验证码"}};

const Texts s_ErrorChangeName = {{"0", "修改成功"},
                                 {"10000", systemError},
                                 {"207", systemError},
                                 {"208", "该设备不存在认证信息"},
                                 {"10750", systemError},
                                 {"19903", "修改设备名称失败，请重试"},
                                 {"19905", systemError},
                                 {"None", "请输入新的设备名称"},
                                 {"TooLong", "新的设备名称过长，请缩短新名称"},
                                 {"InValidName", "新名称包含不合法字符，请修改后重试"}};

const Texts s_ErrorCheckMgrCerCode = {{"10000", systemError},
                                      {"10131", "验证码错误"},
                                      {"10132", "验证码已过期，请重新获取验证码"},
                                      {"19903", "认证失败，请重试"},
                                      {"-93", systemError}};

const Texts s_ErrorDeleteCer = {{"10000", systemError},
                                {"207", systemError},
                                {"208", "该设备不存在认证信息"},
                                {"10750", systemError},
                                {"19903", "删除该设备认证失败，请重试"},
                                {"19905", systemError}};

void TellFrom(const Texts& texts, const Error::Code& code) {
    auto text = texts.find(code.key);
    CertUIManager::PopMsg(text == texts.end() ? "未知错误{0}" : text->second, {{"{0}", code.key}});
}

}  // namespace

void Error::SendQLCodeError(const Code& code) { TellFrom(s_ErrorSendQLCode, code); }
void Error::SendInstallError(const Code& code) { TellFrom(s_ErrorInstall, code); }
void Error::SendPhoneCodeError(const Code& code) { TellFrom(s_ErrorSendPhoneCode, code); }
void Error::SendChangeNameError(const Code& code) { TellFrom(s_ErrorChangeName, code); }
void Error::SendCheckMgrCerCodeError(const Code& code) { TellFrom(s_ErrorCheckMgrCerCode, code); }
void Error::SendDeleteCerError(const Code& code) { TellFrom(s_ErrorDeleteCer, code); }

void Error::ShowCountDownTips(int seconds) {
    CertUIManager::PopMsg("语音验证码已发送，{0}秒后可重试", {{"{0}", std::to_string(seconds)}});
}
// Over the dialog that asks for the phone.
void Error::ShowBindPhoneTips() {
    DaDed::accountUI.PopMsg("当前岚禾通行证尚未绑定手机号，请绑定手机号后再申请启用帐号双重认证", 3);
}

}  // namespace BKPublic::Cert
