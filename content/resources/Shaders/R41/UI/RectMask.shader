// A picture with a rectangular hole: its centre, and half of its width and height.
uniform vec4 _Rect;

void main() {
    vec2 outside = abs(place - _Rect.xy) - _Rect.zw;
    shown = Picture(point) * tint * clamp(max(outside.x, outside.y), 0.0, 1.0);
}
