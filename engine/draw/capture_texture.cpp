#include "engine/draw/capture_texture.h"

#include <algorithm>

#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "engine/draw/picture_file.h"

namespace Engine {
namespace {

struct PhoneCamera {
    std::string name, pictures;
    int rotation = 0;

    void Fields(auto& io) {
        io("name", name);
        io("pictures", pictures);
        io("rotation", rotation);
    }
};
struct Phone {
    std::vector<PhoneCamera> cameras;

    void Fields(auto& io) { io("cameras", cameras); }
};
const SettingsGroup<Phone> phone("device", Gaps::Allowed);

std::vector<Path> PicturesIn(const Path& folder) {
    std::vector<Path> files;
    std::error_code missing;
    for (const auto& file : std::filesystem::directory_iterator(folder, missing))
        if (file.path().extension() == ".png" || file.path().extension() == ".jpg")
            files.push_back(file.path());
    std::ranges::sort(files);
    return files;
}

}  // namespace

std::vector<std::string> CaptureTexture::Cameras() {
    std::vector<std::string> names;
    for (const PhoneCamera& camera : phone->cameras) names.push_back(camera.name);
    return names;
}

Ref<CaptureTexture> CaptureTexture::Of(const std::string& camera, float picturesPerSecond) {
    auto known = std::ranges::find(phone->cameras, camera, &PhoneCamera::name);
    if (known == phone->cameras.end()) throw ArgumentError("the phone has no camera " + camera);
    Vector2 size;
    std::vector<std::vector<Pixel>> pictures;
    for (const Path& file : PicturesIn(known->pictures)) {
        Picture picture = ReadPicture(ReadFile(file).value_or(""));
        Vector2 measured{static_cast<float>(picture.width), static_cast<float>(picture.height)};
        if (pictures.empty()) size = measured;
        if (measured != size) throw ArgumentError(file.string() + " is of another size than those before it");
        pictures.push_back(std::move(picture.pixels));
    }
    if (pictures.empty())
        throw ArgumentError("the camera " + camera + " has no picture in " + known->pictures);
    return Make<CaptureTexture>(std::move(pictures), size, known->rotation, picturesPerSecond);
}

CaptureTexture::CaptureTexture(std::vector<std::vector<Pixel>> pictures, Vector2 size, int rotation,
                               float picturesPerSecond)
    : Texture(static_cast<int>(size.x), static_cast<int>(size.y)),
      pictures_(std::move(pictures)),
      rotation_(rotation),
      picturesPerSecond_(picturesPerSecond) {
    SetPixels(pictures_[0]);
}

void CaptureTexture::Play() {
    Pause();
    const auto end = static_cast<float>(pictures_.size());
    film_ = Tween::FromTo<float>(
        0, end, [this](float at) { Show(static_cast<std::size_t>(at) % pictures_.size()); },
        end / picturesPerSecond_);
    film_->ease = Ease::Linear;
    film_->loops = -1;
    film_->Play(this);
}

void CaptureTexture::Show(std::size_t picture) {
    if (std::exchange(shown_, picture) != picture) SetPixels(pictures_[picture]);
}

void CaptureTexture::Pause() {
    if (film_) film_->Stop();
}

}  // namespace Engine
