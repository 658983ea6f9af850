#pragma once

#include <cstdint>
#include <string>

namespace DAvevorizi {

// Both throw when the file can't be read.
class FileMD5 {
public:
    static std::string GetFileMD5(const std::string& path);  // 32 upper-case digits.
    static std::int64_t GetFileSize(const std::string& path);
};

}  // namespace DAvevorizi
