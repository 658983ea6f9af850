// A band of light that runs over the picture once in `_Seconds`.
uniform float _Seconds, _Width;
uniform vec4 _Light;

void main() {
    vec4 seen = Picture(point) * tint;
    float middle = mix(-_Width, 1.4 + _Width, fract(_Time.y / _Seconds));
    float light = smoothstep(_Width, 0.0, abs(point.x + 0.4 * point.y - middle));
    shown = vec4(seen.rgb + seen.a * light * _Light.rgb, seen.a);
}
