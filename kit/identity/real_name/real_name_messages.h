#pragma once

#include "kit/net/public_message.h"

// Who the player is, and how long a child may play. The server speaks two generations of this, and both live
// at once: the new one is 75 in both directions, the old one 86 from the server and 73 from the client.
namespace BKPublic::Verification {

using XB::At, XB::NoFields;

namespace C2GS {

// Asks for what the server knows of the player's identity.
using RequestInfo = At<NoFields, 75, 1>;
using OldRequestInfo = At<NoFields, 73, 1>;

// Asks how far the authority is with the check.
using QueryVerifyInfo = At<NoFields, 75, 3>;

struct SetIdentity {
    static constexpr int path[] = {75, 2};
    int type = 1;  // 1 for who plays, 2 for a platform account that was just registered.
    int area = 0;
    std::string idCard, name, account;
    int platform = 0;
    void Wire(auto& io) {
        io.U8(type);
        io.U8(area);
        io.Text16(idCard);
        io.Text16(name);
        io.Text16(account);
        io.U8(platform);
    }
};

struct OldSetIdentity {
    static constexpr int path[] = {73, 2};
    int area = 0;
    std::string idCard, name;
    void Wire(auto& io) {
        io.U8(area);
        io.Text16(idCard);
        io.Text16(name);
    }
};

struct OldSetIdentityOfAccount {
    static constexpr int path[] = {73, 3};
    std::string account;
    int area = 0;
    std::string idCard, name;
    int platform = 0;
    void Wire(auto& io) {
        io.Text16(account);
        io.U8(area);
        io.Text16(idCard);
        io.Text16(name);
        io.U8(platform);
    }
};

}  // namespace C2GS

namespace GS2C {

struct BindInfoFields {
    int bindFlag = 0, unused = 0;
    std::string idCard, name;
    void Wire(auto& io) {
        io.U8(bindFlag);
        io.U8(unused);
        io.Text32(idCard);
        io.Text16(name);
    }
};

struct NumberField {
    int value = 0;
    void Wire(auto& io) { io.U8(value); }
};

struct PromptField {
    std::string text;
    void Wire(auto& io) { io.Text16(text); }
};

// Somebody gave an account another identity on that device.
struct ResetFields {
    std::string deviceId, account, name, idCard;
    int time = 0;  // In seconds since 1970.
    void Wire(auto& io) {
        io.Text8(deviceId);
        io.Text8(account);
        io.Text8(name);
        io.Text8(idCard);
        io.I32(time);
    }
};

// Both generations name their messages alike.
struct New {
    using BindInfo = At<BindInfoFields, 75, 1>;
    using Flag = At<NumberField, 75, 2>;
    using Mask = At<NumberField, 75, 3>;
    using Prompt = At<PromptField, 75, 4>;
    using RegionSwitch = At<NumberField, 75, 5>;  // 0 lets players choose their region.
    using Reset = At<ResetFields, 75, 8>;

    struct SubmitResult {
        static constexpr int path[] = {75, 6};
        int result = 0;  // 0 for an accepted identity.
        void Wire(auto& io) { io.I32(result); }
    };

    // Opens the form in its new look.
    struct ShowForm {
        static constexpr int path[] = {75, 7};
        static constexpr int showClose = 0;
        int bindFlag = 0;
        std::string idCard, name;
        void Wire(auto& io) {
            io.U8(bindFlag);
            io.Text8(idCard);
            io.Text8(name);
        }
    };

    // The authority takes its time; the client shows a panel that can ask again.
    using OpenStatus = At<NoFields, 75, 9>;
    using Status = At<NumberField, 75, 10>;
};

struct Old {
    using BindInfo = At<BindInfoFields, 86, 2>;
    using Flag = At<NumberField, 86, 3>;
    using Mask = At<NumberField, 86, 4>;
    using Prompt = At<PromptField, 86, 5>;
    using RegionSwitch = At<NumberField, 86, 6>;
    using Reset = At<ResetFields, 86, 12>;

    struct SubmitResult {
        static constexpr int path[] = {86, 10};
        int result = 0;
        void Wire(auto& io) { io.U16(result); }
    };

    struct ShowForm {
        static constexpr int path[] = {86, 11};
        int showClose = 0, bindFlag = 0;
        std::string idCard, name;
        void Wire(auto& io) {
            io.U8(showClose);
            io.U8(bindFlag);
            io.Text8(idCard);
            io.Text8(name);
        }
    };
};

// Only the old generation has these.
using Guide = At<NumberField, 86, 7>;
using TimeLimit = At<NumberField, 86, 8>;  // The minutes that a child may still play.
using Curfew = At<NoFields, 86, 9>;
using TeenLoginTips = At<NoFields, 86, 15>;

}  // namespace GS2C

}  // namespace BKPublic::Verification
