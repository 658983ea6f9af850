#include "kit/foundation/files/android_file_system.h"

#include <algorithm>
#include <regex>

#include "engine/base/text.h"
#include "engine/device/application.h"

namespace BKPublic {
namespace {

using Engine::Application;
using Engine::Path;

// Callers may begin a path with a slash.
std::string Relative(std::string path) { return path.erase(0, path.find_first_not_of('/')); }

Path Own(const std::string& path) {
    Path folder = Application::PersistentFolder();
    if (Relative(path).empty()) return folder;
    auto place = Engine::PathInside(folder, Relative(path));
    if (!place) throw Engine::ArgumentError("the path leads out of the app's folder: " + path);
    return *place;
}

std::optional<Path> Packaged(const std::string& path) {
    return Application::FileOf(Application::PackagedLocation() + "/" + Relative(path));
}

}  // namespace

std::optional<Path> AndroidFileSystem::Find(const std::string& path, ReadMode mode, Kind kind) {
    auto fits = [&](const std::optional<Path>& place) {
        return place && (kind == Kind::File ? is_regular_file(*place) : is_directory(*place));
    };
    if (mode != ReadMode::OnlyStreamingAssetsPath && fits(Own(path))) return Own(path);
    if (mode != ReadMode::OnlyPersistentDataPath && fits(Packaged(path))) return Packaged(path);
    return std::nullopt;
}

std::optional<Path> AndroidFileSystem::FindToRead(const std::string& path, ReadMode mode) {
    auto file = Find(path, mode, Kind::File);
    if (!file && mode != ReadMode::OnlyPersistentDataPath) throw Engine::Error("there is no file " + path);
    return file;
}

std::vector<std::string> AndroidFileSystem::List(const Path& folder, const std::string& path, Kind kind) {
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        if (entry.is_directory() == (kind == Kind::Folder))
            names.push_back((Path(Relative(path)) / entry.path().filename()).generic_string());
    std::ranges::sort(names);
    return names;
}

std::string AndroidFileSystem::GetSavePath() { return Application::PersistentFolder(); }

bool AndroidFileSystem::FileExists(const std::string& path, ReadMode mode) {
    return Find(path, mode, Kind::File).has_value();
}

std::optional<std::string> AndroidFileSystem::ReadAllBytes(const std::string& path, ReadMode mode) {
    auto file = FindToRead(path, mode);
    return file ? Engine::ReadFile(*file) : std::nullopt;
}

std::optional<std::string> AndroidFileSystem::ReadAllText(const std::string& path, ReadMode mode) {
    return ReadAllBytes(path, mode).transform(Engine::DecodeText);
}

std::shared_ptr<Engine::Stream> AndroidFileSystem::OpenRead(const std::string& path, ReadMode mode) {
    auto file = FindToRead(path, mode);
    return file ? std::make_shared<Engine::FileStream>(*file) : nullptr;
}

std::shared_ptr<Engine::Bundle> AndroidFileSystem::LoadFromFile(const std::string& path, ReadMode mode,
                                                                std::int64_t offset) {
    auto file = Find(path, mode, Kind::File);
    return file ? Engine::Bundle::FromFile(file->string(), offset) : nullptr;
}

void AndroidFileSystem::CreateFile(const std::string& path) { WriteAllBytes(path, ""); }

void AndroidFileSystem::WriteAllBytes(const std::string& path, std::string_view buffer) {
    Engine::ReplaceFile(Own(path), buffer);
}

void AndroidFileSystem::WriteAllText(const std::string& path, std::string_view contents) {
    WriteAllBytes(path, contents);
}

void AndroidFileSystem::WriteFile(const std::string& path, Engine::Stream& stream) {
    std::string bytes(static_cast<std::size_t>(stream.Length() - stream.Position()), '\0');
    bytes.resize(stream.Read(bytes));
    WriteAllBytes(path, bytes);
}

void AndroidFileSystem::AppendFile(const std::string& path, std::string_view contents) {
    std::ofstream file(Own(path), std::ios::binary | std::ios::app);
    if (!(file << contents << '\n' << std::flush)) throw Engine::Error("can't write " + path);
}

void AndroidFileSystem::Copy(const std::string& sourceFileName, const std::string& destFileName) {
    const Path target = Own(destFileName), arriving = Engine::UnfinishedPath(target);
    if (exists(target)) throw Engine::Error("there is already a file " + target.string());
    std::filesystem::copy_file(Own(sourceFileName), arriving);
    Engine::PutInPlace(arriving, target);
}

void AndroidFileSystem::DeleteFile(const std::string& path) {
    if (Find(path, ReadMode::OnlyPersistentDataPath, Kind::File)) std::filesystem::remove(Own(path));
}

std::ofstream AndroidFileSystem::OpenWrite(const std::string& path) {
    std::ofstream file(path, std::ios::binary | std::ios::in | std::ios::out);
    if (!file) file.open(path, std::ios::binary);
    if (!file) throw Engine::Error("can't write " + path);
    return file;
}

bool AndroidFileSystem::DirectoryExists(const std::string& path, ReadMode mode) {
    return Find(path, mode, Kind::Folder).has_value();
}

void AndroidFileSystem::CreateDirectory(const std::string& path) {
    std::filesystem::create_directories(Own(path));
}

void AndroidFileSystem::DeleteDirectory(const std::string& path, bool recursive) {
    if (!DirectoryExists(path, ReadMode::OnlyPersistentDataPath)) return;
    if (recursive)
        std::filesystem::remove_all(Own(path));
    else
        std::filesystem::remove(Own(path));
}

std::vector<std::string> AndroidFileSystem::GetFiles(const std::string& path, ReadMode mode) {
    auto folder = Find(path, mode, Kind::Folder);
    return folder ? List(*folder, path, Kind::File) : std::vector<std::string>();
}

std::vector<std::string> AndroidFileSystem::GetFiles(const std::string& path,
                                                     const std::string& searchPattern, ReadMode mode) {
    std::string expression = Engine::ReplaceAll(searchPattern, ".", "\\.");
    expression = Engine::ReplaceAll(Engine::ReplaceAll(expression, "*", ".*"), "?", ".?");
    auto files = GetFiles(path, mode);
    std::erase_if(files, [pattern = std::regex(expression)](const std::string& file) {
        return !std::regex_search(file, pattern);
    });
    return files;
}

std::vector<std::string> AndroidFileSystem::GetDirectories(const std::string& path, ReadMode mode) {
    if (mode == ReadMode::OnlyStreamingAssetsPath) return {};
    return List(Own(path), path, Kind::Folder);
}

}  // namespace BKPublic
