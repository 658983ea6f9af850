// One texture painted over another in broad strokes, as `_Progress` goes from 0 to 1.
uniform sampler2D _TopTex, _UnderTex;
uniform float _Progress;

void main() {
    float stroke = floor(point.y * 6.0);
    float along = mod(stroke, 2.0) == 0.0 ? point.x : 1.0 - point.x;
    float painted = clamp((_Progress * 6.0 - (5.0 - stroke) - along) * 12.0, 0.0, 1.0);
    shown = mix(texture(_UnderTex, point), texture(_TopTex, point), _Progress >= 1.0 ? 1.0 : painted) * tint;
}
