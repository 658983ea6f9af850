#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "frame/update/package_info.h"

namespace DAvevorizi {

// Downloads one file on a thread of its own; its owner asks once a frame how far it is. A file that an
// earlier run began is continued when the server's copy is still the same.
class HttpDownloader {
public:
    // `replacedHost` is the name that the server must prove when the address has its number instead.
    explicit HttpDownloader(std::shared_ptr<PackageInfo> packageInfo, const std::string& replacedHost = "");
    ~HttpDownloader();

    void Start();
    void Dispose();  // Doesn't wait for the thread; what has come stays.

    std::int64_t CurByteNum() const;
    std::int64_t TotalSize() const;  // -1 when the server doesn't tell, 0 before it has answered.
    bool Complete() const;
    std::string Error() const;  // Empty when all went well.
    bool WorthAnother() const;  // After an error: the line broke, or what an earlier run left was wrong.
    bool NoRoom() const;        // For the rest of it.
    float Progress() const;

private:
    struct Transfer;
    std::shared_ptr<Transfer> transfer_;
};

}  // namespace DAvevorizi
