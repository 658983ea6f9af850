// A picture with a round hole.
uniform vec4 _Center;
uniform float _Radius;

void main() {
    shown = Picture(point) * tint * clamp(distance(place, _Center.xy) - _Radius, 0.0, 1.0);
}
