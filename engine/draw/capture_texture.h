#pragma once

#include <string>
#include <vector>

#include "engine/draw/texture.h"
#include "engine/scene/tween.h"

namespace Engine {

// What a camera of the phone sees. The settings name the cameras, in the group "device", each with a folder
// of pictures that it sees one after the other; without any the phone has none:
//
//     {"cameras": [{"name": "Back", "pictures": "pictures/garden", "rotation": 90}]}
class CaptureTexture : public Texture {
public:
    static std::vector<std::string> Cameras();  // The main one first.
    // In the camera's own size. Throws when it has no picture.
    static Ref<CaptureTexture> Of(const std::string& camera, float picturesPerSecond);

    void Play();
    void Pause();
    bool Playing() const { return film_ && film_->Running(); }
    int Rotation() const {
        return rotation_;
    }  // Degrees that the phone's camera stands turned to its screen.

    CaptureTexture(std::vector<std::vector<Pixel>> pictures, Vector2 size, int rotation,
                   float picturesPerSecond);

private:
    void Show(std::size_t picture);

    std::vector<std::vector<Pixel>> pictures_;
    int rotation_;
    float picturesPerSecond_;
    std::size_t shown_ = 0;
    std::shared_ptr<Tween> film_;
};

}  // namespace Engine
