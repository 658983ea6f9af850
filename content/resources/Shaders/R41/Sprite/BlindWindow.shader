// A roller blind. Its moving edge has two corners, which may be rolled up unequally far.
uniform vec4 _AnimationOffset;  // Of both corners: which part is rolled up.
uniform int _Direction;         // It rolls up 0, left 1, down 2 or right 3.
uniform vec4 _UV_LRBT;          // Where it lies in the texture: left, right, bottom, top.

void main() {
    vec2 size = _UV_LRBT.yw - _UV_LRBT.xz, at = (point - _UV_LRBT.xz) / size;
    bool sideways = _Direction == 1 || _Direction == 3, mirrored = _Direction == 1 || _Direction == 2;
    vec2 way = sideways ? at.yx : at;  // Across the blind, and from its moving edge on.
    if (mirrored) way.y = 1.0 - way.y;
    way.y -= mix(_AnimationOffset.x, _AnimationOffset.y, way.x);
    if (way.y < 0.0) discard;
    if (mirrored) way.y = 1.0 - way.y;
    shown = Picture((sideways ? way.yx : way) * size + _UV_LRBT.xz) * tint;
}
