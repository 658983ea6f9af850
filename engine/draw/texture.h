#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/asset.h"
#include "engine/base/vector.h"
#include "engine/scene/template.h"

namespace Engine {

struct Pixel {
    std::uint8_t r = 0, g = 0, b = 0, a = 0;
    bool operator==(const Pixel&) const = default;
};

class DeviceTexture;

// A picture in memory. Row 0 is the lowest.
class Texture : public Asset {
public:
    Texture(int width, int height);
    Texture(int width, int height, std::vector<Pixel> pixels);
    ~Texture() override;
    static Ref<Texture> Decode(std::string_view fileBytes);  // PNG or JPEG; throws when it is damaged.

    int Width() const { return width_; }
    int Height() const { return height_; }
    Pixel At(int x, int y) const;         // Outside it repeats the edge.
    void Set(int x, int y, Pixel pixel);  // Outside it does nothing.
    const std::vector<Pixel>& Pixels() const;
    void SetPixels(std::vector<Pixel> pixels);
    std::vector<Pixel>& Edit();                          // To change many in place, before the next paint.
    std::vector<Pixel>& EditRows(int first, int count);  // The others stay as they are.
    std::string EncodePng() const;
    std::string EncodeJpeg(int quality) const;  // Up to 100; forgets how transparent a pixel is.

    // Grows with every change, and no two textures share one, so that a painter knows what it has seen.
    std::uint64_t Revision() const { return revision_; }

protected:
    enum class Storage { Memory, Device };
    Texture(int width, int height, Storage storage);
    virtual void Fetch(std::vector<Pixel>&) const {}  // What only the graphics device knows.
    std::size_t DataSize() const override;
    void Changed();

private:
    friend class DeviceTexture;

    int width_, height_;
    mutable std::vector<Pixel> pixels_;
    mutable bool onlyOnDevice_;
    std::uint64_t revision_ = 0;
    mutable int firstChanged_ = 0, endChanged_ = 0;  // The rows that the graphics device doesn't know.
    mutable std::unique_ptr<DeviceTexture> onDevice_;
};

// A part of a texture to be shown. What lies outside the border stretches only one way.
class Sprite : public Asset {
public:
    Ref<Texture> texture;
    Rect area;  // In pixels of the texture.
    Vector2 pivot{0.5f, 0.5f};
    Border border;
    float pixelsPerUnit = 100;
    // Its shape in the scene, in pixels from the area's lower left. Without one it is the whole area.
    std::vector<Vector2> vertices;
    std::vector<int> triangles;  // Three numbers of vertices each.

    static Ref<Sprite> Of(Texture& texture);  // All of it.
    // From a file like {"texture": "ui/panel", "border": [8, 8, 8, 8]}; without an area it shows all.
    static Ref<Sprite> Read(std::string_view json, const std::string& name, const AssetFinder& assets);

    void Fields(auto& io) {
        io("texture", texture);
        io("area", area);
        io("pivot", pivot);
        io("border", border);
        io("pixelsPerUnit", pixelsPerUnit);
    }

private:
    void ShowAll();
};

}  // namespace Engine
