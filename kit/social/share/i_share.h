#pragma once

#include <string>

#include "engine/base/delegate.h"

namespace BKPublic::Share {

enum class ShareType { Link = 1, Photo = 2, Video = 3 };

// What the game adds to a share: its texts, messages of its own, and what it wants to hear.
class IShare {
public:
    using Action = Engine::Delegate<void()>;
    virtual ~IShare() = default;

    // Without the permission to write the album the player reads why. Who shows that in another way answers
    // true.
    virtual std::string NoPermissionTitle() = 0;
    virtual std::string NoPermissionMessage() = 0;
    virtual bool ShowCustomNoPermissionBox(const Action& ok) = 0;

    // The picture is in the album, and the player chooses whether to go to the app, in the same way.
    virtual std::string ShareTitle() = 0;
    virtual std::string ShareMessage(const std::string& app) = 0;
    virtual bool ShowCustomShareBox(const Action& yes, const Action& no) = 0;

    virtual void OpenAppCallback(bool success, const std::string& app) = 0;
    virtual void SystemShareCallback(int code, const std::string& message) = 0;
};

}  // namespace BKPublic::Share
