#pragma once

namespace BKPublic::Purchasing {

// Where a purchase is paid, as the server numbers it.
enum class BKStore {
    AppleAppStore = 1,
    AliPay = 2,
    SzfPay = 3,
    UnionPay = 4,
    GooglePlay = 5,
    MyCard = 7,
    WxPay = 8,
    HuaWei = 10,
    SteamPay = 11,
    Paypal = 12,
    BigPay = 250,
};

enum class DeviceType { ApplePad, AndroidPad, ApplePhone, AndroidPhone };

// Why the server grants no order. It may give other numbers, too.
enum class OrderError {
    Unreadable = 0,  // The order came and made no sense.
    Maintenance = 95,
    AccountNotBind = 100,
    Authentication = 101,
    ERR_BAN_DEVICE = 251,
    ERR_BAN_FOREIGNER = 252,
    ERR_UNFORMAT_CASHTYPE = 253,
    ERR_VALUE_CHANGE = 254,
    ERR_ANTI_ADDITION_1 = 10108,
    ERR_ANTI_ADDITION_2,
    ERR_ANTI_ADDITION_3,
    ERR_ANTI_ADDITION_4,
    ERR_ANTI_ADDITION_5,
};

}  // namespace BKPublic::Purchasing
