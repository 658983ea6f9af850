#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/delegate.h"
#include "engine/base/files.h"

namespace Engine {

enum class Platform { Android, IPhone, WindowsPlayer, WindowsEditor, MacOS, Switch, Other };
enum class Reachability { None, Carrier, Local };  // In settings "none", "carrier" or "local".

// The running app as the device sees it. The device's storage is a folder: `Android/data/<id>/files` in it is
// the persistent folder, `Android/obb/<id>` holds expansion files, `Pictures` the gallery. The installed app
// package is another folder, whose `assets` are the packaged files.
class Application {
public:
    // Makes the persistent and the temporary folder. Asking for a folder before throws an error.
    static void SetUp(const Path& storage, const Path& package);

    // From the settings group "app".
    static std::string Identifier();  // "com.brasko.r41"
    static std::string ProductName();
    static std::string Version();
    static int VersionCode();
    static std::string EngineVersion() { return "1.0"; }
    static bool IsDevelopmentBuild();

    static Engine::Platform Platform();  // "device.platform"; Android unless it says otherwise.
    static bool IsEditor();

    // The folder "Assets" of the project that somebody works on; empty in a player's game.
    static Path DataFolder();
    static void OpenProject(const Path& folder);

    static Path StorageFolder();
    static Path PersistentFolder();
    static Path TemporaryFolder();
    // An address, not a path: "jar:file://FOLDER!/assets".
    static std::string PackagedLocation();

    // The file behind a plain path, a "file://" address or a "jar:file://...!/..." one; nothing for any
    // other.
    static std::optional<Path> FileOf(std::string_view address);

    // How the game wants to run; whoever drives the frames follows it.
    static inline int targetFrameRate = 60;
    static inline bool runInBackground = true;

    static Reachability Network();  // "device.network"

    // Hands a web page or an app store's page to the system; any other address is refused with a warning.
    static void OpenUrl(const std::string& url);
    // What opens addresses instead of the desktop's own handler.
    static inline Delegate<void(const std::string& url)> urlOpener;

    // The player closes the window. The game quits, unless whoever holds it open returns true; he then quits
    // it himself.
    static void Close();
    static inline Delegate<bool()> heldOpen;

    static void Quit();     // After the current frame.
    static void Restart();  // The same, and then the game begins anew.
    static bool QuitWanted();
    static bool RestartWanted();
};

}  // namespace Engine
