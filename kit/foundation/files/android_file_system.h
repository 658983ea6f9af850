#pragma once

#include "kit/foundation/files/file_system.h"

namespace BKPublic {

// The phone's files. Reading one that is nowhere fails, except among the app's own: then the answer is empty.
class AndroidFileSystem : public IFileSystem {
public:
    std::string GetSavePath() override;

    bool FileExists(const std::string& path, ReadMode mode) override;
    std::optional<std::string> ReadAllBytes(const std::string& path, ReadMode mode) override;
    std::optional<std::string> ReadAllText(const std::string& path, ReadMode mode) override;
    std::shared_ptr<Engine::Stream> OpenRead(const std::string& path, ReadMode mode) override;
    std::shared_ptr<Engine::Bundle> LoadFromFile(const std::string& path, ReadMode mode,
                                                 std::int64_t offset) override;

    void CreateFile(const std::string& path) override;
    void WriteAllBytes(const std::string& path, std::string_view buffer) override;
    void WriteAllText(const std::string& path, std::string_view contents) override;
    void WriteFile(const std::string& path, Engine::Stream& stream) override;
    void AppendFile(const std::string& path, std::string_view contents) override;
    void Copy(const std::string& sourceFileName, const std::string& destFileName) override;
    void DeleteFile(const std::string& path) override;
    std::ofstream OpenWrite(const std::string& path) override;

    bool DirectoryExists(const std::string& path, ReadMode mode) override;
    void CreateDirectory(const std::string& path) override;
    void DeleteDirectory(const std::string& path, bool recursive) override;
    std::vector<std::string> GetFiles(const std::string& path, ReadMode mode) override;
    std::vector<std::string> GetFiles(const std::string& path, const std::string& searchPattern,
                                      ReadMode mode) override;
    // Only among the app's own files.
    std::vector<std::string> GetDirectories(const std::string& path, ReadMode mode) override;

protected:
    enum class Kind { File, Folder };
    static std::optional<Engine::Path> Find(const std::string& path, ReadMode mode, Kind kind);
    static std::vector<std::string> List(const Engine::Path& folder, const std::string& path, Kind kind);
    // The file to read; nothing or an error when there is none.
    virtual std::optional<Engine::Path> FindToRead(const std::string& path, ReadMode mode);
};

}  // namespace BKPublic
