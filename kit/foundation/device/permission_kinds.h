#pragma once

#include <iterator>

namespace BKPublic::Permission {

// What is told of each kind of permission, by its number.
struct PermissionKind {
    const char* androidPermission;  // Empty when the phone has none for it.
    const char *title, *message;    // Of the dialog that leads to the app's settings.
    const char* deniedTip;          // Shown after a refusal, where there is one.
};

constexpr PermissionKind permissionKinds[] = {
    {"", "", "", ""},
    {"android.permission.ACCESS_FINE_LOCATION", "定位服务权限未开启",
     "定位服务权限未开启，请进入应用打开开关,开启定位服务", ""},
    {"android.permission.READ_CONTACTS", "通讯录权限未开启",
     "通讯录权限未开启，请进入应用打开开关,开启通讯录", ""},
    {"android.permission.READ_CALENDAR", "日历权限未开启", "定位日历权限未开启，请进入应用打开开关,开启日历",
     ""},
    {"android.permission.READ_CALENDAR", "备忘录权限未开启",
     "备忘录权限未开启，请进入应用打开开关,开启备忘录", ""},
    {"android.permission.WRITE_EXTERNAL_STORAGE", "相册权限未开启",
     "相册权限未开启，请进入应用打开开关,开启相册", "上传或保存图片需访问相册，请同意访问相册权限后重试"},
    {"android.permission.RECORD_AUDIO", "麦克风权限未开启", "麦克风权限未开启，请进入应用打开开关,开启麦克风",
     "开启语音功能需访问麦克风，请同意访问麦克风权限后重试"},
    {"android.permission.CAMERA", "相机权限未开启", "相机权限未开启，请进入应用打开开关,开启相机", ""},
    {"", "媒体权限未开启", "媒体权限未开启，请进入应用打开开关,开启媒体", ""},
    {"android.permission.READ_PHONE_STATE", "手机信息权限未开启",
     "手机信息权限未开启，请进入应用打开开关,开启手机信息", ""},
};

// Of a number that no kind has, the first one, which is empty.
constexpr const PermissionKind& KindOf(int type) {
    bool known = type > 0 && type < static_cast<int>(std::size(permissionKinds));
    return permissionKinds[known ? type : 0];
}

}  // namespace BKPublic::Permission
