// Adds light to a picture.
uniform vec4 _HighlightColor;
uniform float _LightValue;

void main() {
    vec4 seen = Picture(point) * tint;
    shown = vec4(min(seen.rgb + _HighlightColor.rgb * _LightValue * seen.a, seen.a), seen.a);
}
