#pragma once

#include <memory>
#include <string>

namespace DAvevorizi {

// A file to download, and what lies beside it as "PackageInfo.txt" so that a later run can go on with it.
class PackageInfo {
public:
    static constexpr const char* fileName = "PackageInfo.txt";

    std::string name, address, path;
    std::string md5;           // 32 upper-case digits; empty for no check.
    std::string lastModified;  // The server's copy; empty before it has answered.

    PackageInfo() = default;
    PackageInfo(std::string name, std::string address, std::string path, std::string md5)
        : name(std::move(name)), address(std::move(address)), path(std::move(path)), md5(std::move(md5)) {}

    // Nothing when it can't be read. What fails is logged.
    static std::shared_ptr<PackageInfo> Load(const std::string& path);
    static std::shared_ptr<PackageInfo> Parse(const std::string& text);
    static void Save(const std::shared_ptr<PackageInfo>& info, const std::string& path);

    void Fields(auto& io) {
        io("name", name);
        io("address", address);
        io("path", path);
        io("md5", md5);
        io("lastModified", lastModified);
    }
};

}  // namespace DAvevorizi
