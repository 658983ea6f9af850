#pragma once

#include <string>

namespace BKPublic::Cert {

// Tells the player what became of an operation. A code is the server's, or the name of a check of ours.
class Error {
public:
    struct Code {
        Code(int code) : key(std::to_string(code)) {}
        Code(const char* check) : key(check) {}
        std::string key;
    };

    static void SendQLCodeError(const Code& code);
    static void SendInstallError(const Code& code);
    static void SendPhoneCodeError(const Code& code);
    static void SendChangeNameError(const Code& code);
    static void SendCheckMgrCerCodeError(const Code& code);
    static void SendDeleteCerError(const Code& code);

    static void ShowCountDownTips(int seconds);
    static void ShowBindPhoneTips();
};

}  // namespace BKPublic::Cert
