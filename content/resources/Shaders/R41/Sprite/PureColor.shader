// The shape of a sprite in one colour, or in a course of colours. The last one that is on counts.
uniform bool _ENABLE_PURE_COLOR, _ENABLE_LERP_COLOR, _ENABLE_RADIUS_COLOR;
uniform vec4 _RendererColor;
uniform vec4 _ColorA, _ColorB, _PosA, _PosB;
uniform vec4 _ColorInner, _ColorOutter, _CircleCenter;
uniform float _Radius;

void main() {
    vec4 seen = Picture(point) * tint;
    vec4 color = vec4(0.0);
    if (_ENABLE_PURE_COLOR) color = _RendererColor;
    if (_ENABLE_LERP_COLOR) {
        vec2 way = _PosB.xy - _PosA.xy;
        color = mix(_ColorA, _ColorB, clamp(dot(point - _PosA.xy, way) / max(dot(way, way), 1e-6), 0.0, 1.0));
    }
    if (_ENABLE_RADIUS_COLOR)
        color = mix(_ColorInner, _ColorOutter, clamp(distance(point, _CircleCenter.xy) / max(_Radius, 1e-6), 0.0, 1.0));
    // Its alpha tells how much of the sprite it covers.
    shown = vec4(mix(seen.rgb, color.rgb * seen.a, color.a), seen.a);
}
