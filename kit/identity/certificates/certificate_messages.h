#pragma once

#include <cstdint>

#include "kit/net/public_message.h"

// An account may want a certificate from each phone on which it opens. The player gets one for a code that
// goes to his phone. All of this is 94 in both directions.
namespace BKPublic::Cert {

using XB::At, XB::NoFields;

enum UseScene { CertifyPhone = 1, ManagePhones = 2 };  // What a code is for,
enum CodeType { ShortMessage = 1, VoiceCall = 3 };     // how it comes,
enum CodeMode { BoundPhone = 1, RelatedPhone = 2 };    // and to which phone.

enum Method {
    QL_PHONE_METHON = 1,  // The player may choose between the platform's app and his phone.
    PHONE_METHON = 2
};

// The ways in which a player may prove who he is. Of the phones only matters whether there is one.
struct WaysToProve {
    int iMethod = PHONE_METHON;
    std::string sBindTel, sRelatedTel;
    void Wire(auto& io) {
        io.U8(iMethod);
        io.Text8(sBindTel);
        io.Text8(sRelatedTel);
    }
};

namespace C2GS {

// Wants a code in the platform's app,
struct GetVerifyCodeByIM {
    static constexpr int path[] = {94, 1};
    int iUseScene = CertifyPhone;
    void Wire(auto& io) { io.U8(iUseScene); }
};

// or by phone. The server knows the number.
struct GetVerifyCodeByTel {
    static constexpr int path[] = {94, 2};
    std::string sPhone;
    int iType = ShortMessage, iMode = BoundPhone, iUseScene = CertifyPhone;
    void Wire(auto& io) {
        io.Text8(sPhone);
        io.U8(iType);
        io.U8(iMode);
        io.U8(iUseScene);
    }
};

// Wants a certificate for this phone, for a code or for the token of a registration.
struct InstallCer {
    static constexpr int path[] = {94, 3};
    std::string sDesc, sImei, sMac, sAndroidID;
    int iCode = 0;
    std::string sVerifyKey, sToken, sOS;
    void Wire(auto& io) {
        io.Text8(sDesc);
        io.Text8(sImei);
        io.Text8(sMac);
        io.Text8(sAndroidID);
        io.I32(iCode);
        io.Text8(sVerifyKey);
        io.Text8(sToken);
        io.Text8(sOS);
    }
};

using StartUsingCer = At<NoFields, 94, 4>;        // From now on the account wants certificates.
using GetInstalledCerList = At<NoFields, 94, 5>;  // Which phones have one?
using AskMgrCer = At<NoFields, 94, 9>;            // How may the player prove that he may change them?

struct CheckMgrCerCode {
    static constexpr int path[] = {94, 6};
    int iCode = 0;
    std::string sVerifyKey;
    void Wire(auto& io) {
        io.I32(iCode);
        io.Text8(sVerifyKey);
    }
};

struct DelCer {
    static constexpr int path[] = {94, 7};
    std::string sCrtIDS;  // Joined by ",".
    void Wire(auto& io) { io.Text8(sCrtIDS); }
};

struct UpdateCerDesc {
    static constexpr int path[] = {94, 8};
    std::string sCrtIDS, sDesc;
    void Wire(auto& io) {
        io.Text8(sCrtIDS);
        io.Text8(sDesc);
    }
};

}  // namespace C2GS

// In answers an iRet of 0 is a success, and sMsg isn't for players.
namespace GS2C {

struct GetCodeByIMResult {
    static constexpr int path[] = {94, 1};
    std::int16_t iRet = 0;
    std::string sMsg, sKey;  // The key goes back with the code.
    void Wire(auto& io) {
        io.U16(iRet);
        io.Text8(sMsg);
        io.Text8(sKey);
    }
};

struct GetCodeByTelResult {
    static constexpr int path[] = {94, 2};
    std::int16_t iRet = 0;
    std::string sMsg, sKey;
    int iType = ShortMessage;
    void Wire(auto& io) {
        io.U16(iRet);
        io.Text8(sMsg);
        io.Text8(sKey);
        io.U8(iType);
    }
};

struct InstallCerResult {
    static constexpr int path[] = {94, 3};
    std::int16_t iRet = 0;
    std::string sMsg, sPrivateKey, sVersion;
    void Wire(auto& io) {
        io.U16(iRet);
        io.Text8(sMsg);
        io.Text16(sPrivateKey);
        io.Text8(sVersion);
    }
};

// The phone shall ask for a certificate with these.
struct NotifyInstallCer {
    static constexpr int path[] = {94, 4};
    int iCode = 0;
    std::string sVerifyKey, sToken;
    void Wire(auto& io) {
        io.I32(iCode);
        io.Text8(sVerifyKey);
        io.Text8(sToken);
    }
};

using NeedBindMobile = At<NoFields, 94, 5>;     // The account has no phone for codes.
using NeedInstallCer = At<WaysToProve, 94, 6>;  // Without a certificate it doesn't go on.
using AskMgrCer = At<WaysToProve, 94, 11>;

struct SendAccountInstalledCer {
    static constexpr int path[] = {94, 7};
    std::int16_t iRet = 0;
    std::string sMsg;
    int iEnable = 0, iCount = 0;  // Whether the account wants certificates, and how many it has.
    std::string sMCerInfo;        // A JSON array; see CertifiedDevice.
    void Wire(auto& io) {
        io.U16(iRet);
        io.Text8(sMsg);
        io.U8(iEnable);
        io.U8(iCount);
        io.Text16(sMCerInfo);
    }
};

struct CheckMgrCerCodeResult {
    static constexpr int path[] = {94, 8};
    std::int16_t iRet = 0;
    std::string sMsg;
    void Wire(auto& io) {
        io.U16(iRet);
        io.Text8(sMsg);
    }
};

struct DelCerResult {
    static constexpr int path[] = {94, 9};
    std::int16_t iRet = 0;
    std::string sMsg, sCerIDs;
    void Wire(auto& io) {
        io.U16(iRet);
        io.Text8(sMsg);
        io.Text8(sCerIDs);
    }
};

struct UpdateCerDescResult {
    static constexpr int path[] = {94, 10};
    std::int16_t iRet = 0;
    std::string sMsg, sCerIDs, sDesc;
    void Wire(auto& io) {
        io.U16(iRet);
        io.Text8(sMsg);
        io.Text8(sCerIDs);
        io.Text8(sDesc);
    }
};

}  // namespace GS2C

}  // namespace BKPublic::Cert
