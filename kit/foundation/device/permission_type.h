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
    explicit IPermissionType(int type);

private:
    static void Set(std::string& text, const std::string& value);

    int type_;
    std::string title_, message_, cancel_ = "取消", confirm_ = "确定";
};

struct LocationServicesPermission : IPermissionType {
    LocationServicesPermission() : IPermissionType(1) {}
};
struct ContactsPermission : IPermissionType {
    ContactsPermission() : IPermissionType(2) {}
};
struct CalendarPermission : IPermissionType {
    CalendarPermission() : IPermissionType(3) {}
};
struct RemindersPermission : IPermissionType {
    RemindersPermission() : IPermissionType(4) {}
};
struct PhotosPermission : IPermissionType {
    PhotosPermission() : IPermissionType(5) {}
};
struct MicrophonePermission : IPermissionType {
    MicrophonePermission() : IPermissionType(6) {}
};
struct CameraPermission : IPermissionType {
    CameraPermission() : IPermissionType(7) {}
};
struct MediaAndAppleMusicPermission : IPermissionType {
    MediaAndAppleMusicPermission() : IPermissionType(8) {}
};
struct PhoneStatePermission : IPermissionType {
    PhoneStatePermission() : IPermissionType(9) {}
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
