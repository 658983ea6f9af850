/*
 * Fetches an address with GET, checking once a frame until the request is done.
 */
#include "frame/update/www_downloader.h"

#include "engine/base/log.h"
#include "engine/net/web_request.h"

namespace DAvevorizi {

Engine::Routine WWWDownloader::Download(std::string address, Completed onComplete, Progressed onProgress) {
    auto request = Engine::WebRequest::Get(address);
    // Progress is told only while the request is unfinished, so onProgress may not hear 1, or
    // anything at all.
    for (request.Send(); !request.Done(); co_await Engine::NextFrame())
        if (onProgress) onProgress(request.Progress());
    if (request.Failed()) Engine::Log::Error(request.Error());
    if (onComplete) onComplete(request.Bytes());
}

}  // namespace DAvevorizi
