#include "frame/update/ab_downloader.h"

#include "engine/base/crypto.h"
#include "frame/packs/resource_mgr.h"
#include "frame/update/background_work.h"
#include "frame/update/updater_helper.h"

namespace DAvevorizi {

Engine::Routine ABDownloader::Start() {
    _complete = _isError = false;
    _error = "";
    auto request = UpdaterHelper::RequestPatchFile(_name);
    co_await request.Send();
    if (request.Failed()) {
        _error = request.Error();
        _isError = _complete = true;
        co_return;
    }
    const std::string wanted = UpdaterHelper::patchIni->GetFileMD5(_name);
    try {
        co_await InBackground([&] { Save(request.Bytes(), wanted); });
    } catch (const std::exception& error) {
        _error = error.what();
        _isError = true;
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

}  // namespace DAvevorizi
