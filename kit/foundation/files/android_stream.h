#pragma once

#include "engine/base/stream.h"
#include "native/bridge/java.h"

namespace BKPublic {

// A file packed in the app, as the phone reads it. The path may be an address inside the package.
class AndroidStream : public Engine::Stream {
public:
    explicit AndroidStream(const std::string& strPath);  // Throws when there is none.
    ~AndroidStream() override;
    AndroidStream(const AndroidStream&) = delete;

    static bool IsAssetExist(const std::string& path);

    std::size_t Read(std::span<char> to) override;
    std::int64_t Seek(std::int64_t offset, Engine::SeekFrom from) override;
    std::int64_t Length() const override;
    std::int64_t Position() const override;
    void Close();

private:
    Java::Object assetInfo;
    bool closed = false;
};

}  // namespace BKPublic
