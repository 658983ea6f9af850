#include "engine/draw/painter.h"

#include <array>
#include <functional>
#include <string_view>

#include "engine/draw/pixel_math.h"

namespace Engine {
namespace {

using namespace PixelMath;

// The first pixel whose centre lies beyond the edge, or next to nothing before it: the characters of a text
// that stands between two pixels all go the same way.
int FirstPixel(float edge) { return static_cast<int>(std::ceil(std::clamp(edge, -1e6f, 1e6f) - 0.51f)); }

bool Near(float a, float b) { return std::abs(a - b) < 0.01f; }

// Along one axis of a picture: which point the centre of a painted pixel shows, as 24.8 fixed point. It never
// leaves the part that is shown, whose neighbours may be other pictures.
struct SourceAxis {
    float start, step, least, most;
    std::uint32_t At(int pixel) const {
        float point = std::clamp(start + (static_cast<float>(pixel) + 0.5f) * step, least, most);
        return static_cast<std::uint32_t>(point * 256);
    }
};

std::uint64_t Mixed(std::uint64_t sum, std::string_view bytes) {
    return (sum ^ std::hash<std::string_view>{}(bytes)) * 0x9e3779b97f4a7c15;
}
template <class T>
std::string_view BytesOf(const T* values, std::size_t count) {
    return {reinterpret_cast<const char*>(values), count * sizeof(T)};
}

}  // namespace

bool Painter::Paint(const DrawList& list, int width, int height, Color background) {
    if (width != width_ || height != height_) {
        width_ = width;
        height_ = height;
        pixels_.assign(static_cast<std::size_t>(width) * static_cast<std::size_t>(height), 0);
        fingerprint_ = 0;
    }
    std::uint64_t fingerprint = Fingerprint(list, background);
    if (std::exchange(fingerprint_, fingerprint) == fingerprint) return false;

    std::ranges::fill(pixels_, Premultiplied(background));
    const auto& vertices = list.Vertices();
    for (const DrawList::Batch& batch : list.Batches()) {
        Area clip{std::max(0, FirstPixel(batch.clip.x)), std::max(0, FirstPixel(batch.clip.y)),
                  std::min(width_, FirstPixel(batch.clip.Right())),
                  std::min(height_, FirstPixel(batch.clip.Top()))};
        const std::uint32_t* index = &list.Indices()[batch.firstIndex];
        const std::uint32_t* end = index + batch.indexCount;
        while (index + 3 <= end) {
            if (index + 6 <= end && index[3] == index[0] && index[4] == index[2]) {
                const Vertex* const corners[4] = {&vertices[index[0]], &vertices[index[1]],
                                                  &vertices[index[2]], &vertices[index[5]]};
                if (PaintRectangle(corners, batch.texture.Get(), clip)) {
                    index += 6;
                    continue;
                }
            }
            const Vertex* const corners[3] = {&vertices[index[0]], &vertices[index[1]], &vertices[index[2]]};
            PaintTriangle(corners, batch.texture.Get(), clip);
            index += 3;
        }
    }
    return true;
}

std::uint64_t Painter::Fingerprint(const DrawList& list, Color background) const {
    std::uint64_t sum = Mixed(1, BytesOf(&background, 1));
    sum = Mixed(sum, BytesOf(list.Vertices().data(), list.Vertices().size()));
    sum = Mixed(sum, BytesOf(list.Indices().data(), list.Indices().size()));
    for (const DrawList::Batch& batch : list.Batches()) {
        std::uint64_t facts[] = {batch.texture ? batch.texture->Revision() : 0, batch.firstIndex};
        sum = Mixed(Mixed(sum, BytesOf(facts, 2)), BytesOf(&batch.clip, 1));
    }
    return sum | 1;
}

// Most of what a screen shows are upright rectangles of one colour. False for anything else.
bool Painter::PaintRectangle(const Vertex* const (&corners)[4], const Texture* texture, const Area& clip) {
    const Vertex &topLeft = *corners[0], &topRight = *corners[1], &bottomRight = *corners[2],
                 &bottomLeft = *corners[3];
    auto upright = [](Vector2 a, Vector2 b, Vector2 c, Vector2 d) {
        return Near(a.y, b.y) && Near(c.y, d.y) && Near(a.x, d.x) && Near(b.x, c.x);
    };
    if (!upright(topLeft.position, topRight.position, bottomRight.position, bottomLeft.position) ||
        !upright(topLeft.texturePoint, topRight.texturePoint, bottomRight.texturePoint,
                 bottomLeft.texturePoint) ||
        topLeft.color != topRight.color || topLeft.color != bottomRight.color ||
        topLeft.color != bottomLeft.color)
        return false;

    auto between = [](Vector2 a, Vector2 b) { return Rect{a.x, a.y, b.x - a.x, b.y - a.y}; };
    Rect place = between(bottomLeft.position, topRight.position);
    Rect part = between(bottomLeft.texturePoint, topRight.texturePoint);
    // A mirrored place shows a mirrored part.
    if (place.width < 0) {
        place = {place.Right(), place.y, -place.width, place.height};
        part = {part.Right(), part.y, -part.width, part.height};
    }
    if (place.height < 0) {
        place = {place.x, place.Top(), place.width, -place.height};
        part = {part.x, part.Top(), part.width, -part.height};
    }
    Area whole{FirstPixel(place.x), FirstPixel(place.y), FirstPixel(place.Right()), FirstPixel(place.Top())};
    Area area{std::max(clip.left, whole.left), std::max(clip.bottom, whole.bottom),
              std::min(clip.right, whole.right), std::min(clip.top, whole.top)};
    if (area.left >= area.right || area.bottom >= area.top || topLeft.color.a <= 0) return true;

    if (!texture) {
        PaintPlain(area, Premultiplied(topLeft.color));
    } else if (Near(place.width, part.width) && Near(place.height, part.height) &&
               Near(part.x, std::round(part.x)) && Near(part.y, std::round(part.y)) && part.x > -0.5f &&
               part.y > -0.5f && part.Right() < static_cast<float>(texture->Width()) + 0.5f &&
               part.Top() < static_cast<float>(texture->Height()) + 0.5f) {
        // In its own size it is moved to whole pixels, so that texts stay sharp.
        int u = static_cast<int>(std::round(part.x)) - whole.left;
        int v = static_cast<int>(std::round(part.y)) - whole.bottom;
        PaintCopy(area, *texture, u, v, topLeft.color);
    } else {
        PaintStretched(area, *texture, place, part, topLeft.color);
    }
    return true;
}

void Painter::PaintPlain(const Area& area, std::uint32_t color) {
    for (int y = area.bottom; y < area.top; ++y) FillRow(area.left, y, area.right - area.left, color);
}

void Painter::FillRow(int x, int y, int count, std::uint32_t color) {
    std::uint32_t* to = &pixels_[static_cast<std::size_t>(y * width_ + x)];
    if (color >> 24 == 255) {
        std::fill_n(to, count, color);
        return;
    }
    int i = 0;
    for (Bytes four = Four(color); i + 4 <= count; i += 4) Store(to + i, Over(four, Load(to + i)));
    for (; i < count; ++i) to[i] = Over(color, to[i]);
}

void Painter::PaintCopy(const Area& area, const Texture& texture, int u, int v, Color tint) {
    const Texture::Level& level = texture.LevelFor(1);
    std::uint32_t factor = Premultiplied(tint);
    int right = std::min(area.right, level.width - u), top = std::min(area.top, level.height - v);
    for (int y = area.bottom; y < top; ++y)
        BlendRow(area.left, y, &level.pixels[static_cast<std::size_t>((y + v) * level.width + area.left + u)],
                 right - area.left, factor);
}

void Painter::PaintStretched(const Area& area, const Texture& texture, const Rect& place, const Rect& part,
                             Color tint) {
    float stepX = part.width / place.width, stepY = part.height / place.height;
    const Texture::Level& level = texture.LevelFor(std::max(std::abs(stepX), std::abs(stepY)));
    auto axis = [](float from, float length, float start, float step, int size, int fullSize) {
        float shrink = static_cast<float>(size) / static_cast<float>(fullSize);
        float low = std::min(from, from + length) * shrink, high = std::max(from, from + length) * shrink;
        float last = static_cast<float>(size - 1), least = std::clamp(low, 0.0f, last);
        return SourceAxis{(from - start * step) * shrink - 0.5f, step * shrink, least,
                          std::clamp(high - 1, least, last)};
    };
    SourceAxis across = axis(part.x, part.width, place.x, stepX, level.width, texture.Width());
    SourceAxis up = axis(part.y, part.height, place.y, stepY, level.height, texture.Height());

    int count = area.right - area.left;
    columns_.resize(static_cast<std::size_t>(count + 3) & ~3u);  // Four are worked on at a time.
    for (int i = 0; i < static_cast<int>(columns_.size()); ++i) columns_[i] = across.At(area.left + i);
    std::uint32_t factor = Premultiplied(tint), painted = ~0u;
    bool plain = false;
    for (int y = area.bottom; y < area.top; ++y) {
        std::uint32_t height = up.At(y);
        if (std::exchange(painted, height) != height) {
            const std::uint32_t* low = &level.pixels[(height >> 8) * static_cast<std::uint32_t>(level.width)];
            plain = StretchRow(low, height & 255 ? low + level.width : low, height & 255, level.width);
        }
        if (plain)
            FillRow(area.left, y, count, Tinted(row_[0], factor));
        else
            BlendRow(area.left, y, row_.data(), count, factor);
    }
}

// Fills the row with what the columns show between two lines of a picture. True when it is all one colour,
// like the middle of a panel; then only its first pixel is filled.
bool Painter::StretchRow(const std::uint32_t* low, const std::uint32_t* high, std::uint32_t share,
                         int width) {
    auto [least, most] = std::minmax(columns_.front() >> 8, columns_.back() >> 8);
    int first = static_cast<int>(least), end = std::min(static_cast<int>(most) + 2, width);
    parts_.resize(static_cast<std::size_t>(end - first + 1));
    int x = first;
    for (Bytes shares = Four(share * 0x01010101); x + 4 <= end; x += 4)
        Store(&parts_[x - first], Mix(Load(low + x), Load(high + x), shares));
    for (; x < end; ++x) parts_[x - first] = Mix(low[x], high[x], share);
    parts_.back() = parts_[parts_.size() - 2];

    row_.resize(columns_.size());
    row_[0] = parts_[0];
    if (std::ranges::all_of(parts_, [&](std::uint32_t part) { return part == parts_[0]; })) return true;
    for (std::size_t i = 0; i < columns_.size(); i += 4) {
        std::uint32_t left[4], right[4], shares[4];
        for (std::size_t j = 0; j < 4; ++j) {
            std::uint32_t column = columns_[i + j], at = (column >> 8) - least;
            left[j] = parts_[at];
            right[j] = parts_[at + 1];
            shares[j] = (column & 255) * 0x01010101;
        }
        Store(&row_[i], Mix(Load(left), Load(right), Load(shares)));
    }
    return false;
}

void Painter::BlendRow(int x, int y, const std::uint32_t* from, int count, std::uint32_t tint) {
    std::uint32_t* to = &pixels_[static_cast<std::size_t>(y * width_ + x)];
    int i = 0;
    for (Bytes tints = Four(tint); i + 4 <= count; i += 4) {
        if (!(from[i] | from[i + 1] | from[i + 2] | from[i + 3])) continue;  // Most of a text is clear.
        Store(to + i, Over(Product(Load(from + i), tints), Load(to + i)));
    }
    for (; i < count; ++i) to[i] = Over(Tinted(from[i], tint), to[i]);
}

void Painter::PaintTriangle(const Vertex* const (&corners)[3], const Texture* texture, const Area& clip) {
    // In 1/256 of a pixel the edges that two triangles share are exactly the same, so that no pixel is
    // painted twice or left out.
    struct Point {
        std::int64_t x, y;
    };
    std::array<Point, 3> p;
    std::array<const Vertex*, 3> v{corners[0], corners[1], corners[2]};
    for (std::size_t i = 0; i < 3; ++i)
        p[i] = {std::llround(std::clamp(v[i]->position.x, -1e6f, 1e6f) * 256),
                std::llround(std::clamp(v[i]->position.y, -1e6f, 1e6f) * 256)};
    auto cross = [](Point a, Point b, Point c) {
        return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
    };
    std::int64_t surface = cross(p[0], p[1], p[2]);
    if (!surface) return;
    if (surface < 0) {
        std::swap(p[1], p[2]);
        std::swap(v[1], v[2]);
        surface = -surface;
    }
    auto pixel = [](std::int64_t edge) { return static_cast<int>((edge + 127) >> 8); };
    auto [left, right] = std::minmax({p[0].x, p[1].x, p[2].x});
    auto [bottom, top] = std::minmax({p[0].y, p[1].y, p[2].y});
    Area area{std::max(clip.left, pixel(left)), std::max(clip.bottom, pixel(bottom)),
              std::min(clip.right, pixel(right) + 1), std::min(clip.top, pixel(top) + 1)};

    const Texture::Level* level = texture ? &texture->LevelFor(1) : nullptr;
    auto texel = [&](int x, int y) {
        x = std::clamp(x, 0, level->width - 1);
        y = std::clamp(y, 0, level->height - 1);
        return level->pixels[static_cast<std::size_t>(y * level->width + x)];
    };
    // A pixel on an edge belongs to the triangle on one side only.
    auto owned = [](Point a, Point b) { return b.y < a.y || (b.y == a.y && b.x > a.x) ? 0 : 1; };
    const std::array<std::int64_t, 3> least{owned(p[1], p[2]), owned(p[2], p[0]), owned(p[0], p[1])};
    const std::array<std::int64_t, 3> step{(p[1].y - p[2].y) * 256, (p[2].y - p[0].y) * 256,
                                           (p[0].y - p[1].y) * 256};
    const bool oneColor = v[0]->color == v[1]->color && v[0]->color == v[2]->color;
    const std::uint32_t plain = Premultiplied(v[0]->color);
    const float whole = 1 / static_cast<float>(surface);
    for (int y = area.bottom; y < area.top; ++y) {
        Point start{area.left * 256 + 128, y * 256 + 128};
        std::array<std::int64_t, 3> share{cross(p[1], p[2], start), cross(p[2], p[0], start),
                                          cross(p[0], p[1], start)};
        for (int x = area.left; x < area.right;
             ++x, share = {share[0] + step[0], share[1] + step[1], share[2] + step[2]}) {
            if (share[0] < least[0] || share[1] < least[1] || share[2] < least[2]) continue;
            float a = static_cast<float>(share[0]) * whole, b = static_cast<float>(share[1]) * whole,
                  c = 1 - a - b;
            auto mix = [&](auto part) { return part(*v[0]) * a + part(*v[1]) * b + part(*v[2]) * c; };
            std::uint32_t color = plain;
            if (!oneColor)
                color = Premultiplied(Color{mix([](const Vertex& w) { return w.color.r; }),
                                            mix([](const Vertex& w) { return w.color.g; }),
                                            mix([](const Vertex& w) { return w.color.b; }),
                                            mix([](const Vertex& w) { return w.color.a; })});
            if (level) {
                // In 1/256 of a texel, from the middle of the first one.
                int u = static_cast<int>(mix([](const Vertex& w) { return w.texturePoint.x; }) * 256) - 128;
                int t = static_cast<int>(mix([](const Vertex& w) { return w.texturePoint.y; }) * 256) - 128;
                int column = u >> 8, line = t >> 8;
                auto across = static_cast<std::uint32_t>(u & 255), up = static_cast<std::uint32_t>(t & 255);
                color = Tinted(Mix(Mix(texel(column, line), texel(column + 1, line), across),
                                   Mix(texel(column, line + 1), texel(column + 1, line + 1), across), up),
                               color);
            }
            std::uint32_t& to = pixels_[static_cast<std::size_t>(y * width_ + x)];
            to = Over(color, to);
        }
    }
}

Ref<Texture> Painter::Picture() const {
    auto picture = Asset::Make<Texture>(width_, height_);
    std::ranges::transform(pixels_, picture->Edit().begin(), [](std::uint32_t pixel) {
        auto straight = std::bit_cast<Pixel>(pixel);
        auto undo = [&](int part) {
            return static_cast<std::uint8_t>(std::min(255, part * 255 / straight.a));
        };
        if (straight.a && straight.a != 255)
            straight = {undo(straight.r), undo(straight.g), undo(straight.b), straight.a};
        return straight;
    });
    return picture;
}

}  // namespace Engine
