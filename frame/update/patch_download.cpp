#include "frame/update/patch_download.h"

#include <algorithm>

#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "frame/update/background_work.h"
#include "frame/update/coming_update.h"
#include "frame/update/updater_helper.h"

namespace DAvevorizi {

using Engine::WebRequest;

namespace {

constexpr std::int64_t mostBytesAtOnce = 16 << 20;
constexpr std::int64_t mostBytesTooMany = 16 << 20;  // The list may be wrong about a file's size.
// Enciphered bytes can be read only in blocks of 16 KB, and on a narrow line each file waits for its turn.
float SecondsUntilDead(std::size_t files) { return 10 + 3 * static_cast<float>(files); }

constexpr float shortestPause = 0.1f;

double Now() { return Engine::World::Current().time.sinceStart; }

}  // namespace

Engine::Routine PatchDownload::Run() {
    cameAt_ = Now();
    for (AskForMore(); !asked_.empty(); AskForMore()) {
        co_await WaitForFirst();
        std::vector<Asked> come = TakeWhatHasCome();
        if (std::ranges::none_of(come, &WebRequest::Failed, &Asked::request)) AskForMore();
        co_await InBackground([&] {
            for (Asked& file : come) file.failure = Keep(file);
        });
        for (const Asked& file : come) Note(file);
        if (pauseWanted_ && asked_.empty() && !givenUp_) co_await Rest();
    }
    if (firstFailure_) throw UpdateFailure(*firstFailure_);
}

void PatchDownload::AskForMore() {
    while (!waiting_.empty() && !givenUp_ && !pauseWanted_ && asked_.size() < atOnce_ &&
           asked_.size() + failuresInARow_ < mostAtOnce && onTheirWay_ < mostBytesAtOnce) {
        asked_.push_back(Ask(waiting_.front()));
        waiting_.pop_front();
        onTheirWay_ += asked_.back().size;
    }
}

// On a narrow line a file may starve while the others come, so all are given up together, when nothing comes.
Engine::Routine PatchDownload::WaitForFirst() {
    std::size_t arrived = 0;
    for (Engine::Seconds silence(SecondsUntilDead(asked_.size())); !asked_.front().request.Done();
         co_await Engine::NextFrame()) {
        std::size_t arrivedBefore = std::exchange(arrived, 0);
        for (const Asked& file : asked_) arrived += file.request.Bytes().size();
        if (arrived != arrivedBefore) silence = Engine::Seconds(SecondsUntilDead(asked_.size()));
        if (!silence.Done()) continue;
        for (Asked& file : asked_) file.request.SetTimeout(1);  // It is over.
        givenUp_ = true;
    }
}

PatchDownload::Asked PatchDownload::Ask(const std::string& fileName) {
    Asked asked{fileName, UpdaterHelper::RequestPatchFile(fileName),
                UpdaterHelper::patchIni->GetFileSize(fileName)};
    asked.request.SetPatience(120);  // WaitForFirst knows better when the line is dead.
    asked.request.SetLimit(asked.size + mostBytesTooMany);
    Engine::Log::Info("[UpdaterHelper] Downloading: " + asked.request.Url());
    asked.request.Send();
    return asked;
}

std::vector<PatchDownload::Asked> PatchDownload::TakeWhatHasCome() {
    std::vector<Asked> come;
    for (; !asked_.empty() && asked_.front().request.Done(); asked_.pop_front()) {
        if (!asked_.front().request.Failed() && !asked_.front().isSlow.Done())
            atOnce_ = std::min(atOnce_ + 1, allowed_);
        onTheirWay_ -= asked_.front().size;
        come.push_back(std::move(asked_.front()));
    }
    return come;
}

float PatchDownload::Silence() const { return static_cast<float>(Now() - cameAt_); }

// Afterwards fewer come at once. While no file does, each pause is as long as all the time before it, until
// the player has waited long enough. It begins short, because behind one address may stand several servers,
// and only one of them is busy.
Engine::Routine PatchDownload::Rest() {
    const float silence = Silence(), left = std::max(longestSilence - silence, 0.0f),
                pause = std::min(std::max({silence, shortestPause, *pauseWanted_}), left);
    Engine::Log::Info("[UpdaterHelper] The server is busy, so the next file waits for " +
                      Engine::NumberText(pause) + " s");
    atOnce_ = allowed_ = std::max<std::size_t>(atOnce_ / 2, 1);
    co_await Engine::Seconds(pause);
    pauseWanted_.reset();
}

std::optional<UpdateFailure> PatchDownload::Keep(const Asked& file) try {
    using enum UpdaterError;
    const auto& [name, request, size, isSlow, failure] = file;
    if (request.Failed())
        return UpdateFailure(DownloadResourceFailed, "Download failed, url: {0} error: {1}", request);
    const std::string digest = Engine::Md5::HexOf(request.Bytes(), Engine::HexCase::Upper),
                      wanted = UpdaterHelper::patchIni->GetFileMD5(name);
    if (digest != wanted) {
        UpdateFailure wrong(CheckMD5Exception, "MD5 Do not match {0}, {1} : {2}", name, digest, wanted);
        wrong.inVain = request.Bytes().size();
        return wrong;
    }
    ComingUpdate::Keep(name, request.Bytes());
    return std::nullopt;
} catch (const std::exception& error) {
    return UpdateFailure(file.name, error);
}

void PatchDownload::Note(const Asked& file) {
    if (PutOff(file)) return;
    failuresInARow_ = file.failure ? failuresInARow_ + 1 : 0;
    if (firstFailure_ && file.failure)
        firstFailure_->inVain += file.failure->inVain;
    else if (file.failure)
        firstFailure_ = file.failure;
    if (!file.failure) {
        cameAt_ = Now();
        onRefresh_(finished_ += file.size);
    } else if (file.failure->noRoom) {
        givenUp_ = true;  // The others would find none either.
    }
}

// To the end, because the server may refuse only this one.
bool PatchDownload::PutOff(const Asked& file) {
    if (!IsBusy(file.request)) return false;
    givenUp_ |= Silence() >= longestSilence;
    if (givenUp_) return false;
    const auto& headers = file.request.Headers();
    const auto told = headers.find("retry-after");
    const float seconds = told == headers.end() ? 0 : Engine::ParseNumber<float>(told->second).value_or(0);
    pauseWanted_ = std::max(pauseWanted_.value_or(0), seconds);
    waiting_.push_back(file.name);
    return true;
}

}  // namespace DAvevorizi
