// Darkness with one bright spot. The alpha of the spot's colour tells how dark the rest is.
uniform vec4 _Color;
uniform float _PosX, _PosY, _Size, _Fade;
uniform int _Shape;  // 1 round, 2 square.

void main() {
    vec4 seen = Picture(point);
    vec2 away = abs(point - vec2(_PosX, _PosY)) * vec2(_TargetSize.x / _TargetSize.y, 1.0);
    float far = _Shape == 2 ? max(away.x, away.y) : length(away);
    float dark = clamp((far - _Size) / max(_Fade, 0.001), 0.0, 1.0);
    shown = vec4(seen.rgb * mix(_Color.rgb, vec3(1.0 - _Color.a), dark), seen.a);
}
