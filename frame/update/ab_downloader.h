#pragma once

#include <string>

#include "engine/base/delegate.h"
#include "engine/scene/routine.h"

namespace DAvevorizi {

// Told whether the file was replaced.
using FileRepaired = Engine::Delegate<void(bool success)>;

// Fetches one file of the current patch again. The installed one is replaced only when the new one is as the
// patch list says.
class ABDownloader {
public:
    ABDownloader(std::string name, FileRepaired callback)
        : _name(std::move(name)), _callback(std::move(callback)) {}

    Engine::Routine Start();  // One run; a job that failed may be started again, once it is due.
    bool Due() { return _rest.Done(); }
    bool Hopeless() const;  // Too much has come in vain, so the file is left to the next start.

    const std::string& Name() const { return _name; }
    bool Complete() const { return _complete; }
    bool IsError() const { return _isError; }
    bool Succeed() const { return _complete && !_isError; }
    const std::string& Error() const { return _error; }

private:
    void Save(const std::string& bytes, const std::string& wantedMd5) const;  // Throws when it fails.
    void Fail(const std::string& why, std::size_t come);
    std::int64_t Size() const;  // By the patch list.

    std::string _name;
    FileRepaired _callback;
    bool _complete = false, _isError = false;
    std::string _error;
    std::int64_t _inVain = 0;  // Bytes that came, in all runs.
    float _pause = 0;          // After the last failure.
    Engine::RealSeconds _rest{0};
};

}  // namespace DAvevorizi
