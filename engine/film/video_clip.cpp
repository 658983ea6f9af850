#include "engine/film/video_clip.h"

#include <dlfcn.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#endif

#include "engine/film/decoder/film_decoder.h"

namespace Engine {

std::unique_ptr<FilmDecoder> VideoClip::Open(const Bytes& bytes) {
    static const OpenFilm open = [] {
#if __has_feature(address_sanitizer)
        const __lsan::ScopedDisabler theirs;  // One of the codecs' libraries never frees what it begins with.
#endif
        void* library = dlopen(FILM_DECODER, RTLD_NOW | RTLD_LOCAL);
        if (!library) throw Error(std::string("films can't be read: ") + dlerror());
        return reinterpret_cast<OpenFilm>(dlsym(library, "OpenFilm"));
    }();
    return std::unique_ptr<FilmDecoder>(open(bytes));
}

VideoClip::VideoClip(Bytes bytes, const FilmDecoder& film)
    : bytes_(std::move(bytes)),
      width_(film.width),
      height_(film.height),
      length_(film.length),
      hasSound_(film.hasSound) {}

FinishAsset VideoClip::Unpack(std::string_view bytes) {
    auto kept = std::make_shared<const std::string>(bytes);
    std::shared_ptr<FilmDecoder> film = Open(kept);
    if (!film) throw ArgumentError("it is no film, or a damaged one");
    return [kept, film] { return Ref<Asset>(Asset::Make<VideoClip>(kept, *film)); };
}

}  // namespace Engine
