// A picture with rectangular holes: of each its centre, and half of its width and height.
uniform int _RectCount;
uniform vec4 _Rects[32];

void main() {
    float cover = 1.0;
    for (int i = 0; i < min(_RectCount, 32); ++i) {
        vec2 outside = abs(place - _Rects[i].xy) - _Rects[i].zw;
        cover = min(cover, clamp(max(outside.x, outside.y), 0.0, 1.0));
    }
    shown = Picture(point) * tint * cover;
}
