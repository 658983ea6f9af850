#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/error.h"
#include "engine/base/text.h"
#include "engine/net/web_request.h"

namespace DAvevorizi {

enum class UpdaterError {
    RemoteIniUrlError,
    GetRemoteIniError,
    LoadRemoteIniFailed,
    IllegalPatchUrl,
    GetPatchIniFailed,
    LoadPatchIniFailed,
    DownloadResourceFailed,
    SaveResourceFailed,
    CheckMD5Exception,
    FailExceedTheLimit
};
const char* NameOf(UpdaterError error);

// Guards against floods answer like this to whoever asks for much at once, and proxies while the server
// behind them begins anew. It passes.
inline bool IsBusy(const Engine::WebRequest& answer) {
    return answer.Status() == 429 || (answer.Status() >= 502 && answer.Status() <= 504);
}

// What ends an attempt to update.
struct UpdateFailure : Engine::Error {
    UpdateFailure(UpdaterError error, std::string_view text, const auto&... facts)
        : Error("[Update][" + std::string(NameOf(error)) + "]" +
                Engine::Format(text, std::vector<Engine::FormatArgument>{facts...})),
          error(error) {}
    // `text` has places for the address and the error.
    UpdateFailure(UpdaterError error, std::string_view text, const Engine::WebRequest& failed)
        : UpdateFailure(error, text, failed.Url(), failed.Error()) {
        serverIsBusy = IsBusy(failed);
        noAnswer = failed.IsNetworkError();
    }
    // A file of the phone that can't be used.
    UpdateFailure(const std::string& fileName, const std::exception& reason)
        : UpdateFailure(UpdaterError::SaveResourceFailed, "Write file failed, {0}, reason: {1}", fileName,
                        reason.what()) {
        noRoom = dynamic_cast<const Engine::NoRoomError*>(&reason);
    }

    UpdaterError error;
    bool noRoom = false, serverIsBusy = false, noAnswer = false;
    std::size_t inVain = 0;  // So many bytes came, but wrong ones, in all files.
};

}  // namespace DAvevorizi
