#pragma once

#include <memory>
#include <string>

namespace BKPublic::Permission {

// A kind of permission with the texts of the dialog that leads to the app's settings. An empty text can't be
// set.
class IPermissionType {
public:
    int Type() const { return type_; }
    const std::string& Title() const { return title_; }
    const std::string& Message() const { return message_; }
    const std::string& Cancel() const { return cancel_; }
    const std::string& Confirm() const { return confirm_; }
    void SetTitle(const std::string& title) { Set(title_, title); }
    void SetMessage(const std::string& message) { Set(message_, message); }
    void SetCancel(const std::string& content) { Set(cancel_, content); }
    void SetConfirm(const std::string& content) { Set(confirm_, content); }

protected:
    IPermissionType(int type, std::string title, std::string message)
        : type_(type), title_(std::move(title)), message_(std::move(message)) {}

private:
    static void Set(std::string& text, const std::string& value);

    int type_;
    std::string title_, message_, cancel_ = "取消", confirm_ = "确定";
};

class LocationServicesPermission : public IPermissionType {
public:
    LocationServicesPermission()
        : IPermissionType(1, "定位服务权限未开启", "定位服务权限未开启，请进入应用打开开关,开启定位服务") {}
};
class ContactsPermission : public IPermissionType {
public:
    ContactsPermission()
        : IPermissionType(2, "通讯录权限未开启", "通讯录权限未开启，请进入应用打开开关,开启通讯录") {}
};
class CalendarPermission : public IPermissionType {
public:
    CalendarPermission()
        : IPermissionType(3, "日历权限未开启", "定位日历权限未开启，请进入应用打开开关,开启日历") {}
};
class RemindersPermission : public IPermissionType {
public:
    RemindersPermission()
        : IPermissionType(4, "备忘录权限未开启", "备忘录权限未开启，请进入应用打开开关,开启备忘录") {}
};
class PhotosPermission : public IPermissionType {
public:
    PhotosPermission()
        : IPermissionType(5, "相册权限未开启", "相册权限未开启，请进入应用打开开关,开启相册") {}
};
class MicrophonePermission : public IPermissionType {
public:
    MicrophonePermission()
        : IPermissionType(6, "麦克风权限未开启", "麦克风权限未开启，请进入应用打开开关,开启麦克风") {}
};
class CameraPermission : public IPermissionType {
public:
    CameraPermission()
        : IPermissionType(7, "相机权限未开启", "相机权限未开启，请进入应用打开开关,开启相机") {}
};
class MediaAndAppleMusicPermission : public IPermissionType {
public:
    MediaAndAppleMusicPermission()
        : IPermissionType(8, "媒体权限未开启", "媒体权限未开启，请进入应用打开开关,开启媒体") {}
};
class PhoneStatePermission : public IPermissionType {
public:
    PhoneStatePermission()
        : IPermissionType(9, "手机信息权限未开启", "手机信息权限未开启，请进入应用打开开关,开启手机信息") {}
};

// PermissionType::Get<CameraPermission>("title", "message")
class PermissionType {
public:
    template <class T>
    static std::shared_ptr<T> Get() {
        return std::make_shared<T>();
    }
    template <class T>
    static std::shared_ptr<T> Get(const std::string& title, const std::string& message) {
        auto type = Get<T>();
        type->SetTitle(title);
        type->SetMessage(message);
        return type;
    }
    template <class T>
    static std::shared_ptr<T> Get(const std::string& title, const std::string& message,
                                  const std::string& cancel, const std::string& confirm) {
        auto type = Get<T>(title, message);
        type->SetCancel(cancel);
        type->SetConfirm(confirm);
        return type;
    }
};

}  // namespace BKPublic::Permission
