#include "kit/account/servers/account_requests.h"

#include <exception>

#include "engine/scene/pace.h"
#include "kit/account/account_ui.h"
#include "kit/foundation/mono_coroutine.h"

namespace BKPublic::DaDed::Vessel {
namespace {

// While the app rests, an answer may come that nobody has read yet.
Engine::Routine FailLater(int request, float seconds) {
    for (; seconds > 0; seconds -= Engine::StepOf(Engine::Pace::Real)) co_await Engine::NextFrame();
    AccountRequests::Instance()->Fail(request);
}

}  // namespace

int AccountRequests::Begin(float seconds, Outcome failed) {
    const int request = ++last_;
    open_[request] = std::move(failed);
    accountUI.BeginPlayingLoading();
    MonoCoroutine::Instance()->StartRoutine(FailLater(request, seconds));
    return request;
}

void AccountRequests::End(int request, const Outcome& outcome) {
    if (open_.erase(request) == 0) return;
    // The loading ends also when whoever asked fails with the answer.
    std::exception_ptr failure;
    ++ending_;
    try {
        if (outcome) outcome();
    } catch (...) {
        failure = std::current_exception();
    }
    if (--ending_ == 0 && open_.empty()) accountUI.StopPlayingLoading();
    if (failure) std::rethrow_exception(failure);
}

void AccountRequests::Fail(int request) {
    if (auto found = open_.find(request); found != open_.end()) End(request, Outcome(found->second));
}

}  // namespace BKPublic::DaDed::Vessel
