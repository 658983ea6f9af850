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
bool IsOnItsWay() { return std::filesystem::is_regular_file(ComingIniPath()); }

std::vector<Path> GatheredFiles() {
    std::vector<Path> files;
    if (!std::filesystem::is_directory(GatheringFolder())) return files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(GatheringFolder()))
        if (!entry.is_directory()) files.push_back(entry.path());
    return files;
}

Path InstalledPlaceOf(const Path& gathered) {
    return Path(ResourceMgr::Instance()->AssetsPath()) / gathered.lexically_relative(GatheringFolder());
}

// Nobody else has anything to do here, so whatever lies in the way goes: a file where a folder belongs, or a
// folder where the file does.
void MakeWayFor(const Path& file) {
    for (Path folder = file.parent_path(); folder != Engine::Application::PersistentFolder();
         folder = folder.parent_path())
        if (std::filesystem::is_regular_file(folder)) std::filesystem::remove(folder);
    if (std::filesystem::is_directory(file)) std::filesystem::remove_all(file);
    std::filesystem::create_directories(file.parent_path());
}

void WriteFile(const Path& file, std::string_view bytes) {
    std::ofstream out(file, std::ios::binary);
    out.write(bytes.data(), std::ssize(bytes));
    out.close();
    if (!out) Engine::ThrowSystemError("can't write " + file.string());
}

// The files that are new here get their names before any file moves: names need room in their folders, and
// some can't be had at all. Unless they are used, they go again.
class NewNames {
public:
    NewNames() {
        try {
            for (const Path& file : GatheredFiles()) Make(InstalledPlaceOf(file));
        } catch (...) {
            Remove();
            throw;
        }
    }
    NewNames(const NewNames&) = delete;
    ~NewNames() { Remove(); }
    void Use() { made_.clear(); }

private:
    void Make(const Path& place) {
        std::filesystem::create_directories(place.parent_path());
        if (std::filesystem::exists(place)) return;
        made_.push_back(place);
        WriteFile(place, "");
    }
    void Remove() {
        std::error_code ignored;
        for (const Path& place : made_) std::filesystem::remove(place, ignored);
    }

    std::vector<Path> made_;
};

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
    MakeWayFor(place);
    WriteFile(place, bytes);
}

void ComingUpdate::KeepOnly(const std::set<std::string>& fileNames) {
    std::set<Path> wanted;
    for (const std::string& name : fileNames) wanted.insert(PlaceOf(name));
    for (const Path& file : GatheredFiles())
        if (!wanted.contains(file)) std::filesystem::remove(file);
}

void ComingUpdate::GiveUp() {
    std::error_code ignored;
    if (!IsOnItsWay()) std::filesystem::remove_all(GatheringFolder(), ignored);
}

void ComingUpdate::Install(const BKUpdateIni& ini) {
    NewNames names;
    Engine::Flush(Engine::Application::PersistentFolder());
    MakeWayFor(ComingIniPath());
    ini.Save(ComingIniPath());
    names.Use();
    FinishInstall();
}

// Nothing here needs room on the disk.
void ComingUpdate::FinishInstall() {
    if (!IsOnItsWay()) return;
    const Path installed = ResourceMgr::Instance()->AssetsPath();
    std::filesystem::create_directories(installed);
    for (const Path& file : GatheredFiles()) {
        const Path place = InstalledPlaceOf(file);
        std::filesystem::create_directories(place.parent_path());
        if (std::filesystem::is_directory(place)) std::filesystem::remove_all(place);
        std::filesystem::rename(file, place);
    }
    Engine::Flush(installed);
    std::filesystem::rename(ComingIniPath(), BKUpdateIni::updateIniPath());
    std::filesystem::remove_all(GatheringFolder());
}

}  // namespace DAvevorizi
