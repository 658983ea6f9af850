#include "frame/base/file_helper.h"

#include <algorithm>

#include "engine/base/error.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "frame/base/log.h"

namespace DAvevorizi {
namespace {

constexpr std::size_t lengthWidth = FileHelper::ONE_ARCHIVE_BLOCK_MAX_BYTE;
constexpr std::size_t longestPayload = 999'999;

std::string FullPath(const std::string& filePath) {
    return Engine::Application::PersistentFolder().string() + '/' + filePath;
}

// A file that is there but can't be read must not look like a missing one: the game would begin anew and save
// over it.
std::optional<std::string> ReadExisting(const std::string& fullPath) {
    auto bytes = Engine::ReadFile(fullPath);
    std::error_code unknown;
    if (!bytes && std::filesystem::is_regular_file(fullPath, unknown))
        throw Engine::Error("can't read " + fullPath);
    return bytes;
}

}  // namespace

std::string FileHelper::ReadFile(const std::string& directory, const std::string& fileName) {
    return ReadFile(directory + '/' + fileName);
}

std::string FileHelper::ReadFile(const std::string& filePath) {
    auto bytes = ReadFileByte(filePath);
    if (!bytes) {
        Log::Info("The file " + FullPath(filePath) + " not exist!");
        return "";
    }
    std::string text = Engine::DecodeText(*bytes);
    std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; });
    return text;
}

std::optional<std::string> FileHelper::ReadFileByte(const std::string& directory,
                                                    const std::string& fileName) {
    return ReadFileByte(directory + '/' + fileName);
}

std::optional<std::string> FileHelper::ReadFileByte(const std::string& filePath) {
    return ReadExisting(FullPath(filePath));
}

void FileHelper::Write2File(const std::string& directoryPath, const std::string& fileName,
                            std::string_view info) {
    Write2File(directoryPath + '/' + fileName, info);
}

void FileHelper::Write2File(const std::string& filePath, std::string_view data) {
    Engine::ReplaceFile(FullPath(filePath), data);
}

void FileHelper::DeleteFile(const std::string& fileRelativePath) {
    Engine::RemoveFile(FullPath(fileRelativePath));
}

void FileHelper::WriteFileKeepSize(const std::string& filePath, std::string_view data) {
    if (data.empty()) throw Engine::ArgumentError("a block file can't hold nothing");
    if (data.size() > longestPayload) return Write2File(filePath, data);
    std::string length = std::to_string(data.size());
    std::string content = std::string(lengthWidth - length.size(), ' ') + length;
    content += data;

    std::string block = Engine::ReadFile(FullPath(filePath)).value_or("");
    block.resize(ONE_ARCHIVE_BLOCK_MAX_SIZE);
    block.replace(0, std::min(content.size(), block.size()), content);
    Write2File(filePath, block);
}

std::optional<std::string> FileHelper::ReadFileKeepSize(const std::string& filePath) {
    return ReadFileKeepSizeByFullPath(FullPath(filePath));
}

std::optional<std::string> FileHelper::ReadFileKeepSizeByFullPath(const std::string& fullPath) {
    auto bytes = ReadExisting(fullPath);
    if (!bytes || bytes->empty()) return std::nullopt;
    const int number = Engine::ParseNumber<int>(bytes->substr(0, lengthWidth)).value_or(0);
    if (number <= 0) return bytes;
    const auto length = static_cast<std::size_t>(number);
    // Longer files than such a block only begin like one.
    if (bytes->size() > std::max<std::size_t>(ONE_ARCHIVE_BLOCK_MAX_SIZE, lengthWidth + length)) return bytes;
    bytes->erase(0, lengthWidth);
    bytes->resize(length);
    return bytes;
}

bool FileHelper::IsLevelFileExist(bool isNormal, int levelId) {
    return std::filesystem::is_regular_file(FullPath(
        Engine::Format("Lua/Config/Match/{0}/level_{1}.lua", isNormal ? "Level" : "LevelActivity", levelId)));
}

}  // namespace DAvevorizi
