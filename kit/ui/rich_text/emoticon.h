#pragma once

#include "engine/ui/image.h"

namespace Pemba::UI {

// The picture of an emoji, as transparent in each corner as the text around it.
class Emoticon : public Engine::Image {
public:
    void SetColorAlphas(float topLeft, float topRight, float bottomRight, float bottomLeft) {
        alphas_ = {topLeft, topRight, bottomRight, bottomLeft};
    }
    void FillMesh(Engine::Mesh& mesh) override {
        if (Sprite()) Image::FillMesh(mesh);  // Without one it keeps only its place.
        for (std::size_t i = 0; i < mesh.vertices.size(); ++i) mesh.vertices[i].color.a = alphas_[i % 4];
    }

private:
    std::array<float, 4> alphas_{1, 1, 1, 1};
};

}  // namespace Pemba::UI
