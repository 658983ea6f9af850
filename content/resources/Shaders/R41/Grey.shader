// Takes the colours away, by an amount from 0 to 1.
uniform float _LuminosityAmount;

void main() {
    vec4 seen = Picture(point);
    shown = vec4(mix(seen.rgb, vec3(dot(seen.rgb, vec3(0.299, 0.587, 0.114))), _LuminosityAmount), seen.a);
}
