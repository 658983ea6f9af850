#pragma once

#include <fstream>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/bundle.h"
#include "engine/base/stream.h"

namespace BKPublic {

// Where to look: among the app's own files, which updates may have brought, among those packed in the app, or
// first there and then here.
enum class ReadMode { CheckALL, OnlyStreamingAssetsPath, OnlyPersistentDataPath };

// The files that kit modules see. Paths are relative to the place that the mode chooses; whatever changes a
// file does so among the app's own. Failures reach the caller.
class IFileSystem {
public:
    virtual ~IFileSystem() = default;
    virtual std::string GetSavePath() = 0;

    virtual bool FileExists(const std::string& path, ReadMode mode) = 0;
    virtual std::optional<std::string> ReadAllBytes(const std::string& path, ReadMode mode) = 0;
    virtual std::optional<std::string> ReadAllText(const std::string& path, ReadMode mode) = 0;
    virtual std::shared_ptr<Engine::Stream> OpenRead(const std::string& path, ReadMode mode) = 0;
    virtual std::shared_ptr<Engine::Bundle> LoadFromFile(const std::string& path, ReadMode mode,
                                                         std::int64_t offset = 0) = 0;

    virtual void CreateFile(const std::string& path) = 0;
    virtual void WriteAllBytes(const std::string& path, std::string_view buffer) = 0;
    virtual void WriteAllText(const std::string& path, std::string_view contents) = 0;
    virtual void WriteFile(const std::string& path, Engine::Stream& stream) = 0;
    virtual void AppendFile(const std::string& path, std::string_view contents) = 0;  // As a line.
    virtual void Copy(const std::string& sourceFileName, const std::string& destFileName) = 0;
    virtual void DeleteFile(const std::string& path) = 0;
    virtual std::ofstream OpenWrite(const std::string& path) = 0;  // Any path of the device.

    virtual bool DirectoryExists(const std::string& path, ReadMode mode) = 0;
    virtual void CreateDirectory(const std::string& path) = 0;
    virtual void DeleteDirectory(const std::string& path, bool recursive) = 0;
    // What lies directly in a folder, as paths of the same kind, in order. In a pattern "*" is any text; it
    // may fit anywhere in a path.
    virtual std::vector<std::string> GetFiles(const std::string& path, ReadMode mode) = 0;
    virtual std::vector<std::string> GetFiles(const std::string& path, const std::string& searchPattern,
                                              ReadMode mode) = 0;
    virtual std::vector<std::string> GetDirectories(const std::string& path, ReadMode mode) = 0;
};

}  // namespace BKPublic
