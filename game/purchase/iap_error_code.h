#pragma once

namespace DAvevorizi {

// What scripts hear of a purchase. Some come from stores that this host has no more.
enum class IAPErrorCode {
    None = 0,  // Paid.
    SDK_Cancel = 1,
    SDK_ConnectFailed = 2,
    SDK_ParamError = 3,
    SDK_OrderError = 4,
    SDK_RepeatReq = 5,
    SDK_UnInit = 6,
    SDK_Error = 7,
    SDK_Unknown = 9,
    SDK_Failed = 10,
    SDK_Open = 11,  // The store's screen opened. Most stores tell the result afterwards.
    Maintenance = 95,
    AccountNotBind = 100,
    Authentication = 101,
    ProductNonExist = 201,
    InPurchase = 202,
    ChannelNotExits = 203,
    ServerBan = 204,
    ERR_BAN_DEVICE = 251,
    ERR_BAN_FOREIGNER = 252,
    ERR_UNFORMAT_CASHTYPE = 253,
    ERR_VALUE_CHANGE = 254,
    UnDefine = 99999,
    SZF_Success = 10000,
    SZF_Failed = 10001,
    SZF_Busy = 10002,
    SZF_MoneyNotEnough = 10003,
    SZF_NotSupport = 10004,
    SZF_CardOrPasswordInvalid = 10005,
    ERR_ANTI_ADDITION_1 = 10108,
    ERR_ANTI_ADDITION_2,
    ERR_ANTI_ADDITION_3,
    ERR_ANTI_ADDITION_4,
    ERR_ANTI_ADDITION_5,
    WX_VersionLower = 20001,
};

}  // namespace DAvevorizi
