/*
 * Gives a test a uniquely named directory on disk that lives as long as its object, with
 * whole-file reads and writes by relative name.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>

// A folder of its own for one test, removed at the end.
class TempFolder {
public:
    TempFolder() {
        std::string pattern = (std::filesystem::temp_directory_path() / "gamehost-XXXXXX").string();
        // mkdtemp overwrites the six X's in place, so it needs the string's own writable buffer.
        path_ = mkdtemp(pattern.data());
    }
    TempFolder(const TempFolder&) = delete;
    ~TempFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path_, ignored);
    }

    const std::filesystem::path& Path() const { return path_; }
    std::filesystem::path operator/(const std::string& name) const { return path_ / name; }

    std::filesystem::path Write(const std::string& name, const std::string& bytes) const {
        auto file = path_ / name;
        // An ofstream makes no folders, so a name such as "a/b.txt" needs them first.
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file, std::ios::binary) << bytes;
        return file;
    }
    std::string Read(const std::string& name) const {
        std::ostringstream text;
        // A file that can't be opened reads as an empty text, just like an empty one.
        text << std::ifstream(path_ / name, std::ios::binary).rdbuf();
        return text.str();
    }

private:
    std::filesystem::path path_;
};
