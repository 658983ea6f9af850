#pragma once

#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"

namespace Engine {

enum class ImageType {
    Plain,     // Stretched over the rectangle.
    NinePart,  // The sprite's border keeps its width.
    Filled     // Only a part of it shows, as in a progress bar.
};

// Towards which side, or which way round, a filled image grows.
enum class FillDirection { Right, Left, Up, Down, Clockwise, Counterclockwise };

// Shows a sprite, or a plain colour without one.
class Image : public Graphic, public LayoutInput {
public:
    const Ref<Engine::Sprite>& Sprite() const { return sprite_; }
    void SetSprite(Ref<Engine::Sprite> sprite);
    ImageType Type() const { return type_; }
    void SetType(ImageType type);
    bool KeepsAspect() const { return keepAspect_; }
    void SetKeepsAspect(bool keeps);
    float FillAmount() const { return fillAmount_; }
    void SetFillAmount(float amount);  // From 0 to 1.
    Engine::FillDirection FillDirection() const { return fillDirection_; }
    void SetFillDirection(Engine::FillDirection direction);
    void SetNativeSize();  // The rectangle becomes as large as the sprite.

    void FillMesh(Mesh& mesh) override;
    Ref<Texture> Picture() const override { return sprite_ ? sprite_->texture : nullptr; }
    Rect PictureArea() const override { return sprite_ ? sprite_->area : Rect{}; }
    LayoutWish Wish(Axis axis) const override;

    void Fields(auto& io) {
        Graphic::Fields(io);
        io("sprite", sprite_);
        io("type", type_);
        io("keepAspect", keepAspect_);
        io("fillAmount", fillAmount_);
        io("fillDirection", fillDirection_);
    }

private:
    Vector2 NativeSize() const;
    void FillNineParts(Mesh& mesh, const Rect& area) const;
    void FillPart(Mesh& mesh, const Rect& area) const;
    void FillRound(Mesh& mesh, const Rect& area) const;

    Ref<Engine::Sprite> sprite_;
    ImageType type_ = ImageType::Plain;
    bool keepAspect_ = false;
    float fillAmount_ = 1;
    Engine::FillDirection fillDirection_ = Engine::FillDirection::Right;
};

}  // namespace Engine
