#include "kit/foundation/device/android_permission.h"

#include "engine/base/log.h"
#include "engine/base/main_thread.h"
#include "kit/foundation/device/permission_dispatcher.h"
#include "kit/foundation/device/permission_kinds.h"
#include "kit/foundation/texts/translator_manager.h"
#include "native/bridge/java.h"

namespace BKPublic::Permission::Android {
namespace {

constexpr const char* managerClass = "com.brasko.permission.PermissionManager";
constexpr int firstLevelWithPrompts = 23;

std::string Translated(const std::string& text) {
    return XB::International::TranslatorManager::Instance()->GetTranslateTextByParam(text);
}

// The phone lets go of the callback on a thread of its own; what it holds is released on the main thread.
std::shared_ptr<const Answered> ReleasedOnMainThread(const Answered& callback) {
    return {new Answered(callback), [](const Answered* done) {
                Engine::MainThread::Post([owned = std::shared_ptr<const Answered>(done)] {});
            }};
}

}  // namespace

std::string AndroidPermission::GetAndroidPermission(int type) { return KindOf(type).androidPermission; }

bool AndroidPermission::CheckPermission(int type) {
    int level = Java::GetStatic<int>("android.os.Build$VERSION", "SDK_INT");
    Engine::Log::Info("CheckPermission, current android version level: " + std::to_string(level));
    std::string permission = GetAndroidPermission(type);
    if (permission.empty()) return false;
    return level < firstLevelWithPrompts ||
           Java::CallStatic<bool>(managerClass, "CheckPermission", permission);
}

bool AndroidPermission::shouldShowRequestPermissionRationale(int type) {
    std::string permission = GetAndroidPermission(type);
    return !permission.empty() && Java::CallStatic<bool>(managerClass, "HaveRefusedRequest", permission);
}

void AndroidPermission::RequestPermission(int type, const Answered& callBack) {
    RequestPermission(callBack, {GetAndroidPermission(type)});
}

void AndroidPermission::RequestPermission(const Answered& callBack,
                                          const std::vector<std::string>& permissions) {
    if (permissions.empty() || permissions[0].empty()) return;
    VesselMainThreadDispatcher::CreateInstance();
    auto answer = [kept = ReleasedOnMainThread(callBack)](Answer answer) {
        return [=](const std::string& permission) {
            VesselMainThreadDispatcher::Enque(answer, kept, permission);
        };
    };
    Java::Object listener("com.brasko.permission.ICallBack",
                          {{"PermissionGranted", answer(Answer::Granted)},
                           {"PermissionDenied", answer(Answer::Denied)},
                           {"PermissionDeniedAndDotAsk", answer(Answer::DeniedAndNotAsk)}});
    Java::NewObject(managerClass);
    Java::CallStatic(managerClass, "RequestPermission", permissions, listener);
}

void AndroidPermission::AskforPermission(const std::string& title, const std::string& message,
                                         const std::string& cancel, const std::string& set) {
    if (!title.empty()) Java::CallStatic(managerClass, "AskforPermission", title, message, cancel, set);
}

void AndroidPermission::AskPermission(const IPermissionType& per) {
    AskforPermission(Translated(per.Title()), Translated(per.Message()), Translated(per.Cancel()),
                     Translated(per.Confirm()));
}

void AndroidPermission::ShowNotice(const std::string& notice) {
    if (!notice.empty()) Java::CallStatic(managerClass, "ShowNotice", Translated(notice));
}

}  // namespace BKPublic::Permission::Android
