#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/error.h"
#include "engine/base/text.h"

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

// What ends an attempt to update.
struct UpdateFailure : Engine::Error {
    UpdateFailure(UpdaterError error, std::string_view text, const auto&... facts)
        : Error("[Update][" + std::string(NameOf(error)) + "]" +
                Engine::Format(text, std::vector<Engine::FormatArgument>{facts...})),
          error(error) {}
    // A file of the phone that can't be used.
    UpdateFailure(const std::string& fileName, const std::exception& reason)
        : UpdateFailure(UpdaterError::SaveResourceFailed, "Write file failed, {0}, reason: {1}", fileName,
                        reason.what()) {
        noRoom = dynamic_cast<const Engine::NoRoomError*>(&reason);
    }

    UpdaterError error;
    bool noRoom = false;
    std::size_t inVain = 0;  // So many bytes came, but wrong ones, in all files.
};

}  // namespace DAvevorizi
