#include "frame/update/coming_update.h"

#include <fstream>
#include <vector>

#include "engine/base/error.h"
#include "engine/device/application.h"
#include "frame/packs/resource_mgr.h"
#include "frame/update/file_md5.h"
#include "frame/update/update_ini.h"

namespace DAvevorizi {
namespace {

using Engine::Path;

Path GatheringFolder() { return Engine::Application::PersistentFolder() / "coming"; }
// While it is there, the files beside it are on their way to their places.
Path ComingIniPath() { return Engine::Application::PersistentFolder() / "coming.ini"; }

std::vector<Path> GatheredFiles() {
    std::vector<Path> files;
    if (!std::filesystem::exists(GatheringFolder())) return files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(GatheringFolder()))
        if (!entry.is_directory()) files.push_back(entry.path());
    return files;
}

}  // namespace

Path ComingUpdate::PlaceOf(const std::string& fileName) {
    if (auto place = Engine::PathInside(GatheringFolder(), fileName)) return *place;
    throw Engine::Error("it lies elsewhere");
}

bool ComingUpdate::Has(const std::string& fileName, const std::string& md5) {
    const Path place = PlaceOf(fileName);
    return std::filesystem::is_regular_file(place) && FileMD5::GetFileMD5(place) == md5;
}

// Nobody waits for the disk here, because Install does so for all of them.
void ComingUpdate::Keep(const std::string& fileName, std::string_view bytes) {
    const Path place = PlaceOf(fileName);
    std::filesystem::create_directories(place.parent_path());
    std::ofstream file(place, std::ios::binary);
    file.write(bytes.data(), std::ssize(bytes));
    file.close();
    if (!file) Engine::ThrowSystemError("can't write " + place.string());
}

void ComingUpdate::KeepOnly(const std::set<std::string>& fileNames) {
    std::set<Path> wanted;
    for (const std::string& name : fileNames) wanted.insert(PlaceOf(name));
    for (const Path& file : GatheredFiles())
        if (!wanted.contains(file)) std::filesystem::remove(file);
}

void ComingUpdate::Install(const BKUpdateIni& ini) {
    if (std::filesystem::exists(GatheringFolder())) Engine::Flush(GatheringFolder());
    ini.Save(ComingIniPath());
    FinishInstall();
}

// Nothing here needs room on the disk.
void ComingUpdate::FinishInstall() {
    if (!std::filesystem::exists(ComingIniPath())) return;
    const Path installed = ResourceMgr::Instance()->AssetsPath();
    std::filesystem::create_directories(installed);
    for (const Path& file : GatheredFiles()) {
        const Path place = installed / file.lexically_relative(GatheringFolder());
        std::filesystem::create_directories(place.parent_path());
        if (std::filesystem::is_directory(place)) std::filesystem::remove_all(place);
        std::filesystem::rename(file, place);
    }
    Engine::Flush(installed);
    std::filesystem::rename(ComingIniPath(), BKUpdateIni::updateIniPath());
    std::filesystem::remove_all(GatheringFolder());
}

}  // namespace DAvevorizi
