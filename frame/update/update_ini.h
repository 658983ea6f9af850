#pragma once

#include <string>
#include <vector>

#include "kit/foundation/files/ini_file.h"

namespace DAvevorizi {

// What content is installed and where newer content comes from: "update.ini" in the app package, on the
// device and on the server, and the patch list of the server. Section "Setting" holds versions and addresses,
// "MD5" and "SIZE" have a line for each file that a patch may replace.
//
// The operations that change one value of the device's copy read it anew and write it back whole.
class BKUpdateIni : public BKPublic::IniFile {
public:
    static constexpr const char* patchInfoFile = "patch.txt";
    static constexpr const char* updateInfoFile = "update.ini";
    static std::string engineIniPath();  // An address inside the app package.
    static Engine::Path updateIniPath();

    static std::string ReadEngineIni();   // The app package's copy; throws when it can't be read.
    static BKUpdateIni LocalUpdateIni();  // The device's copy; empty while there is none.
    // Where the server's copy lies: as `known`, else as the device's copy says, else the app package's. Empty
    // when nobody names an address on the web.
    static std::string FindRemoteIniUrl(const std::string& known);
    // What to know after that address failed: the app package's, or nothing when it was that one.
    static std::string KnownUrlAfter(const std::string& failed);
    static bool IsWebAddress(std::string_view url);  // Of http or https.
    static int GetLocalResVersion() { return LocalUpdateIni().GetResVersion(); }
    static void UpdateResVer(int version);
    static void UpdateRemoteIniUrl(const std::string& url);  // One that has answered. What fails is logged.
    // To be called before an older package goes over patched content: the next update then fetches the
    // patches again, even if the app is killed meanwhile.
    static void ForgetPatches();
    // To be called before damaged files are installed anew: the next update then fetches their patches again.
    static void ForgetFiles(const std::vector<std::string>& names);
    // Notes the installed file's digest and gives it back.
    static std::string UpdateFileMD5(const std::string& fileName, const std::string& path);

    std::string GetBundleVersion() const { return Setting("AppVersion").GetString(); }
    int GetCommonVersion() const { return Setting("CommonVersion").ToInt(); }
    int GetResVersion() const { return Setting("PatchVersion").ToInt(); }
    void SetResVersion(int version);
    int GetVersionCode() const { return Setting("VersionCode").ToInt(); }
    std::string GetRemoteIniUrl() const { return Setting("UpdateInfoUrl").GetString(); }
    void SetRemoteIniUrl(const std::string& url) { (*this)["Setting"].Set("UpdateInfoUrl", url); }
    std::string GetPatchUrl() const { return Setting("PatchInfoUrl").GetString(); }
    std::string GetAppUrl() const { return Setting("AppUrl").GetString(); }
    std::string GetAppPackageMd5() const { return Setting("AppPackageMd5").GetString(); }
    std::string GetObbUrl() const { return Setting("ObbUrl").GetString(); }
    std::string GetObbMd5() const { return Setting("ObbMd5").GetString(); }
    // The app version that a store is reviewing, exactly as it stands in the file.
    std::optional<std::string> GetReviewVersion() const { return Setting("ShenheVersion").Value; }

    const BKPublic::IniSection& GetFiles() const { return Section("MD5"); }
    std::string GetFileMD5(const std::string& fileName) const;  // In upper case; empty for an unknown file.
    int GetFileSize(const std::string& fileName) const { return Section("SIZE")[fileName].ToInt(); }
    bool IsWholePatchList() const;  // It has the digest and the size of each file.

private:
    static std::string PackagedUrl();  // Of the server's copy; empty when there is none on the web.
    void GoBackToPackage();            // The server's patches count as newer again.
    const BKPublic::IniSection& Section(const std::string& name) const;
    const BKPublic::IniValue& Setting(const std::string& key) const { return Section("Setting")[key]; }
};

}  // namespace DAvevorizi
