// The picture in squares, which get smaller as `_SingleSize` goes from 1 to 0.
uniform float _SingleSize;

void main() {
    float size = _SingleSize * 0.2;
    vec2 at = size > 0.002 ? (floor(point / size) + 0.5) * size : point;
    shown = Picture(at) * tint;
}
