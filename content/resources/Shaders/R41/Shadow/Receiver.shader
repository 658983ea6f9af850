// The shadow on those who get it.
uniform mat4 _Matrix_VP;
uniform sampler2D _CB_ShadowTex;
uniform float _Intensity;
#vertex
out vec2 seenByLight;
void main() {
    Place(position);
    seenByLight = (_Matrix_VP * vec4(position, 1.0)).xy * 0.5 + 0.5;
}
#fragment
in vec2 seenByLight;
void main() {
    bool reached = all(greaterThan(seenByLight, vec2(0.0))) && all(lessThan(seenByLight, vec2(1.0)));
    float shadow = reached ? texture(_CB_ShadowTex, seenByLight).r : 0.0;
    shown = vec4(0.0, 0.0, 0.0, shadow * _Intensity * Picture(point).a * tint.a);
}
