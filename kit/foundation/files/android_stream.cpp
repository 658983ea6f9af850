#include "kit/foundation/files/android_stream.h"

#include <algorithm>

#include "engine/base/log.h"
#include "kit/foundation/device/native_help.h"

namespace BKPublic {
namespace {

constexpr const char* reader = "com.brasko.assetreader.AssetReader";

}  // namespace

AndroidStream::AndroidStream(const std::string& strPath) {
    std::string asset = NativeHelp::ParsePath(strPath);
    assetInfo = Java::CallStatic<Java::Object>(reader, "CreateAsset", asset);
    if (assetInfo) return;
    std::string reason = "file not exist " + asset;
    Engine::Log::Error(reason);
    throw Engine::Error(reason);
}

AndroidStream::~AndroidStream() {
    try {
        Close();
    } catch (const std::exception& error) {
        Engine::Log::Exception(error);
    }
}

bool AndroidStream::IsAssetExist(const std::string& path) {
    return Java::CallStatic<bool>(reader, "IsAssetExist", NativeHelp::ParsePath(path));
}

std::size_t AndroidStream::Read(std::span<char> to) {
    if (to.empty()) return 0;
    auto bytes = assetInfo.Call<Java::Bytes>("Read", static_cast<int>(to.size())).data;
    return bytes.copy(to.data(), to.size());
}

std::int64_t AndroidStream::Seek(std::int64_t offset, Engine::SeekFrom from) {
    return assetInfo.Call<std::int64_t>("Seek", offset, static_cast<int>(from));
}

std::int64_t AndroidStream::Length() const { return assetInfo.Call<std::int64_t>("GetLength"); }
std::int64_t AndroidStream::Position() const { return assetInfo.Call<std::int64_t>("GetPos"); }

void AndroidStream::Close() {
    if (!std::exchange(closed, true)) assetInfo.Call("Close");
}

}  // namespace BKPublic
