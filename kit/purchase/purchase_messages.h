#pragma once

#include <optional>

#include "kit/net/public_message.h"

// Orders, receipts and their confirmation. A pay type is the number of a BKStore.
namespace BKPublic::XB {

namespace C2GS {

struct FinishTransaction {
    static constexpr int path[] = {13, 2};
    void Wire(auto&) {}
};

// The proof of a payment.
struct SendPayResult {
    static constexpr int path[] = {13, 3};
    static constexpr bool inPieces = true;
    int payType = 0;
    std::string receipt, order;          // The receipt is enciphered.
    std::optional<std::string> details;  // Of device and product, as JSON.
    void Wire(auto& io) {
        io.U8(payType);
        io.Text16(receipt);
        io.Text8(order);
        io.LastText16(details);
    }
};

struct SendFailedLog {
    static constexpr int path[] = {13, 4};
    int payType = 0;
    std::string order;
    int error = 0;
    std::string text;
    void Wire(auto& io) {
        io.U8(payType);
        io.Text8(order);
        io.U16(error);
        io.Text8(text);
    }
};

struct SendOrderError {
    static constexpr int path[] = {13, 5};
    int payType = 0;
    std::string order;
    void Wire(auto& io) {
        io.U8(payType);
        io.Text8(order);
    }
};

struct GetOrder {
    static constexpr int path[] = {13, 6};
    int payType = 0, product = 0;
    int device = 0;  // A DeviceType.
    std::string price, currency, wxtype, currencyCode;
    int unused = 0;
    std::optional<std::string> sExtInfo;  // JSON.
    void Wire(auto& io) {
        io.U8(payType);
        io.U16(product);
        io.U8(device);
        io.Text8(price);
        io.Text8(currency);
        io.Text8(wxtype);
        io.Text8(currencyCode);
        io.I32(unused);
        io.LastText16(sExtInfo);
    }
};

// Where the player's store is and what its currency is called.
struct SetBirthInfo {
    static constexpr int path[] = {13, 9};
    std::string area, currencySymbol;
    void Wire(auto& io) {
        io.Text8(area);
        io.Text8(currencySymbol);
    }
};

struct CompleteOrderSteam {
    static constexpr int path[] = {13, 11};
    int app = 0;
    std::string item;
    int quantity = 0;
    void Wire(auto& io) {
        io.I32(app);
        io.Text8(item);
        io.I32(quantity);
    }
};

}  // namespace C2GS

namespace GS2C {

struct PurchaseFailed {
    static constexpr int path[] = {13, 2};
    int payType = 0, error = 0;
    void Wire(auto& io) {
        io.U8(payType);
        io.U8(error);
    }
};

struct PayResult {
    static constexpr int path[] = {13, 3};
    int code = 0;
    void Wire(auto& io) { io.U16(code); }
};

struct OrderResult {
    static constexpr int path[] = {13, 4};
    int payType = 0, code = 0;
    std::string order;
    void Wire(auto& io) {
        io.U8(payType);
        io.U8(code);
        io.EndedText(order);
    }
};

// The player has the goods; the order is the text that came with the receipt.
struct OrderReceived {
    static constexpr int path[] = {13, 5};
    int payType = 0;
    std::string order;
    void Wire(auto& io) {
        io.U8(payType);
        io.EndedText(order);
    }
};

struct UnfinishedOrder {
    static constexpr int path[] = {13, 6};
    int payType = 0, code = 0;
    void Wire(auto& io) {
        io.U8(payType);
        io.U8(code);
    }
};

struct BirthInfo {
    static constexpr int path[] = {13, 9};
    int result = 0;
    void Wire(auto& io) { io.U8(result); }
};

// An order, enciphered, with what each payment service wants to be given.
struct OrderGranted {
    static constexpr int path[] = {13, 10};
    int payType = 0;
    std::string order, Msg, AliPay, Stamp, PrepayID, Sign, Nonce, WXPartner, WXAppID, MyCardAuthCode,
        steamUrl, paypalUrl;
    void Wire(auto& io) {
        io.U8(payType);
        io.Text8(order);
        io.Text16(Msg);
        io.Text16(AliPay);
        io.Text8(Stamp);
        io.Text8(PrepayID);
        io.Text8(Sign);
        io.Text8(Nonce);
        io.Text8(WXPartner);
        io.Text8(WXAppID);
        io.Text8(MyCardAuthCode);
        io.Text16(steamUrl);
        io.Text16(paypalUrl);
    }
};

struct RemoveReceipt {
    static constexpr int path[] = {13, 11};
    std::string receipt;
    void Wire(auto& io) { io.Text8(receipt); }
};

struct PurchaseFailedNew {
    static constexpr int path[] = {13, 12};
    int payType = 0, error = 0;
    void Wire(auto& io) {
        io.U8(payType);
        io.I32(error);
    }
};

struct SteamOrderCompleted {
    static constexpr int path[] = {13, 14};
    int error = 0;
    void Wire(auto& io) { io.I32(error); }
};

}  // namespace GS2C

}  // namespace BKPublic::XB
