#include "frame/update/update_ini.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/device/application.h"
#include "frame/base/log.h"
#include "frame/update/file_md5.h"

namespace DAvevorizi {

std::string BKUpdateIni::engineIniPath() { return Engine::Application::PackagedLocation() + "/update.ini"; }
Engine::Path BKUpdateIni::updateIniPath() { return Engine::Application::PersistentFolder() / "update.ini"; }

std::string BKUpdateIni::ReadEngineIni() {
    auto file = Engine::Application::FileOf(engineIniPath());
    auto bytes = file ? Engine::ReadFile(*file) : std::nullopt;
    if (!bytes || bytes->empty()) throw Engine::Error("can't read " + engineIniPath());
    return *bytes;
}

BKUpdateIni BKUpdateIni::LocalUpdateIni() {
    BKUpdateIni ini;
    if (std::filesystem::exists(updateIniPath())) ini.Load(updateIniPath());
    return ini;
}

std::string BKUpdateIni::PackagedUrl() try {
    BKUpdateIni packaged;
    packaged.LoadText(ReadEngineIni());
    std::string url = packaged.GetRemoteIniUrl();
    return IsWebAddress(url) ? url : "";
} catch (const Engine::Error& error) {
    Engine::Log::Error("[LoadRemoteIniUrl] failed from www " + std::string(error.what()));
    return "";
}

std::string BKUpdateIni::FindRemoteIniUrl(const std::string& known) {
    if (!known.empty()) return known;
    std::string url = LocalUpdateIni().GetRemoteIniUrl();
    return IsWebAddress(url) ? url : PackagedUrl();
}

std::string BKUpdateIni::KnownUrlAfter(const std::string& failed) {
    std::string url = PackagedUrl();
    return url == failed ? "" : url;
}

bool BKUpdateIni::IsWebAddress(std::string_view url) {
    return url.starts_with("https://") || url.starts_with("http://");
}

void BKUpdateIni::SetResVersion(int version) {
    Log::Info("Cover update.ini with version: " + std::to_string(version));
    (*this)["Setting"].Set("PatchVersion", version);
}

void BKUpdateIni::UpdateResVer(int version) {
    BKUpdateIni ini = LocalUpdateIni();
    ini.SetResVersion(version);
    ini.Save(updateIniPath());
}

void BKUpdateIni::UpdateRemoteIniUrl(const std::string& url) try {
    BKUpdateIni ini = LocalUpdateIni();
    if (ini.GetRemoteIniUrl() == url) return;
    ini.SetRemoteIniUrl(url);
    ini.Save(updateIniPath());
} catch (const std::exception& error) {
    Log::Error(std::string("the update server's address can't be kept: ") + error.what());
}

void BKUpdateIni::GoBackToPackage() {
    BKUpdateIni packaged;
    packaged.LoadText(ReadEngineIni());
    if (GetResVersion() > packaged.GetResVersion())
        (*this)["Setting"].Set("PatchVersion", packaged.GetResVersion());
}

void BKUpdateIni::ForgetPatches() {
    BKUpdateIni ini = LocalUpdateIni();
    ini.GoBackToPackage();
    ini["MD5"].Clear();
    ini.Save(updateIniPath());
}

void BKUpdateIni::ForgetFiles(const std::vector<std::string>& names) {
    BKUpdateIni ini = LocalUpdateIni();
    ini.GoBackToPackage();
    for (const std::string& name : names) ini["MD5"].Remove(name);
    ini.Save(updateIniPath());
}

std::string BKUpdateIni::UpdateFileMD5(const std::string& fileName, const std::string& path) try {
    std::string digest = FileMD5::GetFileMD5(path);
    BKUpdateIni ini = LocalUpdateIni();
    ini["MD5"].Set(fileName, digest);
    ini.Save(updateIniPath());
    return digest;
} catch (const std::exception& error) {
    throw Engine::Error("UpdateFileMD5() fail, error:" + std::string(error.what()));
}

std::string BKUpdateIni::GetFileMD5(const std::string& fileName) const {
    return Engine::ToUpper(GetFiles()[fileName].GetString());
}

bool BKUpdateIni::IsWholePatchList() const {
    const BKPublic::IniSection *digests = Find("MD5"), *sizes = Find("SIZE");
    return digests && sizes && digests->Count() == sizes->Count() &&
           std::ranges::all_of(*digests, [&](const auto& file) {
               return GetFileMD5(file.first).size() == 32 && (*sizes)[file.first].ToInt(-1) >= 0;
           });
}

const BKPublic::IniSection& BKUpdateIni::Section(const std::string& name) const {
    static const BKPublic::IniSection none;
    const BKPublic::IniSection* section = Find(name);
    return section ? *section : none;
}

}  // namespace DAvevorizi
