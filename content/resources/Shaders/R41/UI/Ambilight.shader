// A band of light that runs over the picture in a second, and comes back every `_Interval` seconds.
uniform float _Rad;                 // How the band slants.
uniform float _Brightness, _Alpha;  // Of the light, and of the whole picture.
uniform float _Interval, _Offset;   // In seconds; the offset is where in the interval it begins.
uniform float _SoftSide;            // Its width, as a tenth of the picture's.
uniform vec4 _Light;
uniform vec4 _LightRect;  // Where it shines: lower left and upper right point of the texture.
uniform bool UGUI_GRAY;

void main() {
    vec4 seen = Picture(point) * tint * _Alpha;
    float width = max(_SoftSide, 0.1) / 10.0;
    float passed = mod(_Time.y - _Offset, max(_Interval, 0.01));
    // The lines of one slant that touch the picture, from the first to the last.
    float slant = abs(tan(_Rad)), line = 1.0 - point.y + tan(_Rad) * point.x + (tan(_Rad) < 0.0 ? slant : 0.0);
    float away = abs(line - mix(-width, 1.0 + slant + width, passed));
    bool shines = all(greaterThanEqual(point, _LightRect.xy)) && all(lessThanEqual(point, _LightRect.zw));
    float light = shines ? _Brightness * clamp(1.0 - away / width, 0.0, 1.0) : 0.0;
    shown = vec4(min(seen.rgb + _Light.rgb * light * seen.a, seen.a), seen.a);
    if (UGUI_GRAY) shown.rgb = vec3(dot(shown.rgb, vec3(0.299, 0.587, 0.114)));
}
