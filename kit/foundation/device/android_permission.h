#pragma once

#include <string>
#include <vector>

#include "engine/base/delegate.h"
#include "kit/foundation/device/permission_type.h"

namespace BKPublic::Permission::Android {

enum class Answer { Granted, Denied, DeniedAndNotAsk };
using Answered = Engine::Delegate<void(Answer, const std::string& permission), struct AnsweredName>;

// The phone's side of the permissions. Kinds go by number; one that the phone doesn't know is never granted
// and never asked for.
class AndroidPermission {
public:
    static std::string GetAndroidPermission(int type);  // Empty when there is none.
    static bool CheckPermission(int type);
    // Whether the player refused before and may still be asked.
    static bool shouldShowRequestPermissionRationale(int type);

    // The answer comes on the main thread, in a later frame.
    static void RequestPermission(int type, const Answered& callBack);
    static void RequestPermission(const Answered& callBack, const std::vector<std::string>& permissions);

    // A dialog that leads to the app's settings; the second form translates the kind's own texts.
    static void AskforPermission(const std::string& title, const std::string& message,
                                 const std::string& cancel, const std::string& set);
    static void AskPermission(const IPermissionType& per);
    static void ShowNotice(const std::string& notice);
};

}  // namespace BKPublic::Permission::Android
