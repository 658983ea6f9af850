#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/files.h"

namespace DAvevorizi {

// Files below the app's persistent folder. A file is replaced whole, so that a crash or a full disk never
// costs the old one. What goes wrong is thrown, also when a file is there but can't be read.
class FileHelper {
public:
    static std::string ReadFile(const std::string& directory, const std::string& fileName);
    static std::string ReadFile(const std::string& filePath);  // All lines run together; empty when missing.
    static std::optional<std::string> ReadFileByte(const std::string& directory, const std::string& fileName);
    static std::optional<std::string> ReadFileByte(const std::string& filePath);
    static void Write2File(const std::string& directoryPath, const std::string& fileName,
                           std::string_view info);
    static void Write2File(const std::string& filePath, std::string_view data);
    static void DeleteFile(const std::string& fileRelativePath);

    // A block file keeps its size whatever it holds: the payload's length as text, the payload, and then what
    // earlier payloads left.
    static constexpr int ONE_ARCHIVE_BLOCK_MAX_SIZE = 81920;
    static constexpr int ONE_ARCHIVE_BLOCK_MAX_BYTE = 6;  // Of the length.

    // Data whose length has more digits than fit is written as it is. Throws an ArgumentError when it is
    // empty.
    static void WriteFileKeepSize(const std::string& filePath, std::string_view data);
    // The payload, or the bytes of a file of another kind; nothing when it is missing or empty.
    static std::optional<std::string> ReadFileKeepSize(const std::string& filePath);
    static std::optional<std::string> ReadFileKeepSizeByFullPath(const std::string& fullPath);

    static bool IsLevelFileExist(bool isNormal, int levelId);
};

}  // namespace DAvevorizi
