// A scarf that waves, and slips out of sight at the end where it is fastened.
uniform vec4 _Dir;             // x: it hangs down (1) or stands up (-1).
uniform float _TarY;           // Which part is out of sight.
uniform float _Amplitude, _AmplitudePercent, _AmplitudePeriod;  // Its waves to the sides,
uniform float _Crest, _CrestPeriod;                             // and along it.
uniform vec4 _Rect;            // Its size in the world.

void main() {
    float along = _Dir.x > 0.0 ? 1.0 - point.y : point.y;
    float wave = sin((along * _AmplitudePeriod - _Time.y) * 6.283);
    float across = point.x + wave * _Amplitude * (0.2 + _AmplitudePercent) * along * _Rect.y / max(_Rect.x, 0.001);
    along += _TarY + _Crest * 0.1 * along * sin((point.x * _CrestPeriod + _Time.y) * 6.283);
    if (along > 1.0 || across < 0.0 || across > 1.0) discard;
    shown = Picture(vec2(across, _Dir.x > 0.0 ? 1.0 - along : along)) * tint;
}
