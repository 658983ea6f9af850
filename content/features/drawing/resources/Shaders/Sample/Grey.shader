// Takes the colours away, by an amount from 0 to 1.
uniform float _Amount;

void main() {
    vec4 seen = Picture(point) * tint;
    float light = dot(seen.rgb, vec3(0.299, 0.587, 0.114));
    shown = vec4(mix(seen.rgb, vec3(light), _Amount), seen.a);
}
