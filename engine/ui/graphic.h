#pragma once

#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/ui/widget.h"

namespace Engine {

// A widget that can be seen: a mesh that fills its rectangle. It is filled again when something changed, at
// most once in a frame.
class Graphic : public Widget {
public:
    Engine::Color Color() const { return color_; }
    void SetColor(Engine::Color color);
    // Lies over the colour while a control is pressed or off.
    void SetTint(Engine::Color tint);

    // What changes how it looks. Others may have it, too, and show each change to it.
    const Ref<Engine::Material>& Material() const { return material_; }
    void SetMaterial(Ref<Engine::Material> material) { material_ = std::move(material); }
    static inline Ref<Engine::Material> standardMaterial;  // For those without one.

    bool IgnoresPointer() const { return ignorePointer_; }
    void SetIgnoresPointer(bool ignores) { ignorePointer_ = ignores; }

    // Darkens what lies behind a dialog. Of several only the topmost one is drawn.
    bool IsShade() const { return shade_; }

    void MarkVertices() { dirty_ = true; }
    void MarkLayout();
    void MarkAll();

    const Mesh& CurrentMesh() const { return mesh_; }
    float PixelsPerUnit() const;

    // Fills the mesh anew. Override it for work around the filling, and the next for another mesh. Positions
    // are units of the rectangle, around its pivot.
    virtual void UpdateMesh();
    virtual void FillMesh(Mesh& mesh);
    virtual Ref<Texture> Picture() const { return nullptr; }
    virtual Rect PictureArea() const {
        return {};
    }  // The part of it that the mesh shows, if that can change.

    void OnEnabled() override;
    void OnDisabled() override;
    void OnAnimated() override { MarkVertices(); }

protected:
    void Fields(auto& io) {
        io("color", color_);
        io("material", material_);
        io("ignorePointer", ignorePointer_);
        io("shade", shade_);
    }

private:
    friend class Layout;
    void Refresh(float pixelsPerUnit);

    Engine::Color color_, tint_;
    Ref<Engine::Material> material_;
    bool ignorePointer_ = false, shade_ = false;
    bool dirty_ = true;
    Mesh mesh_;
    Rect filledArea_, filledPicture_;
    float filledScale_ = 0;
    int filledEdition_ = 0;  // Of the fonts.
};

}  // namespace Engine
