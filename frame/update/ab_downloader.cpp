#include "frame/update/ab_downloader.h"

#include <algorithm>

#include "engine/base/crypto.h"
#include "frame/packs/resource_mgr.h"
#include "frame/update/background_work.h"
#include "frame/update/updater_helper.h"

namespace DAvevorizi {
namespace {

constexpr std::int64_t bytesBeyondList = 16 << 20;  // The list may be wrong about a file's size.
constexpr std::int64_t alwaysAllowed = 1 << 20;     // Pages of a hotel's network come in vain, too.

// The first is for a network that stumbles. Whoever sent most of a file would send the same again at once;
// after the second its name may lead to another server.
constexpr float shortPause = 1, longPause = 150, longestPause = 600;

}  // namespace

Engine::Routine ABDownloader::Start() {
    _complete = _isError = false;
    _error = "";
    auto request = UpdaterHelper::RequestPatchFile(_name);
    request.SetLimit(Size() + bytesBeyondList);
    co_await request.Send();
    if (request.Failed()) {
        Fail(request.Error(), request.Bytes().size());
        _complete = true;
        co_return;
    }
    const std::string wanted = UpdaterHelper::patchIni->GetFileMD5(_name);
    try {
        co_await InBackground([&] { Save(request.Bytes(), wanted); });
    } catch (const std::exception& error) {
        Fail(error.what(), request.Bytes().size());
    }
    _complete = true;
    if (_callback) _callback(!_isError);
}

void ABDownloader::Save(const std::string& bytes, const std::string& wantedMd5) const {
    auto place = Engine::PathInside(ResourceMgr::Instance()->AssetsPath(), _name);
    if (!place) throw Engine::Error("it lies elsewhere");
    if (Engine::Md5::HexOf(bytes, Engine::HexCase::Upper) != wantedMd5)
        throw Engine::Error("it is not as the patch list says");
    Engine::ReplaceFile(*place, bytes);
}

void ABDownloader::Fail(const std::string& why, std::size_t come) {
    _error = why;
    _isError = true;
    const auto bytes = static_cast<std::int64_t>(come);
    _inVain += bytes;
    _pause = std::clamp(2 * _pause, bytes > Size() / 2 ? longPause : shortPause, longestPause);
    _rest = Engine::RealSeconds(_pause);
}

bool ABDownloader::Hopeless() const { return _inVain >= std::max(2 * Size(), alwaysAllowed); }

std::int64_t ABDownloader::Size() const { return UpdaterHelper::patchIni->GetFileSize(_name); }

}  // namespace DAvevorizi
