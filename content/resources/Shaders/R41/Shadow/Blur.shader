// Copies a texture in pass 0, and blurs it across in pass 1 and upwards in pass 2.
uniform sampler2D _CB_MainTex;
uniform float _BlurSize;

void main() {
    vec2 at = gl_FragCoord.xy / _TargetSize, step = vec2(0.0);
    if (_Pass == 1) step.x = _BlurSize / _TargetSize.x;
    if (_Pass == 2) step.y = _BlurSize / _TargetSize.y;
    shown = texture(_CB_MainTex, at) * 0.4 + (texture(_CB_MainTex, at + step) + texture(_CB_MainTex, at - step)) * 0.2445 +
            (texture(_CB_MainTex, at + step * 2.0) + texture(_CB_MainTex, at - step * 2.0)) * 0.0555;
    shown.a = 1.0;
}
