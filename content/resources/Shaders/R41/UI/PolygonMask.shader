// A picture that sets in outside of a polygon. Its corners are pixels of the screen.
uniform int PointNum;
uniform vec4 Points[32];
uniform float SoftRange;

void main() {
    vec2 at = gl_FragCoord.xy;
    int count = min(PointNum, 32);
    bool inside = false;
    float nearest = 1e6;
    for (int i = 0; i < count; ++i) {
        vec2 from = Points[i].xy, edge = Points[i == 0 ? count - 1 : i - 1].xy - from;
        float along = clamp(dot(at - from, edge) / max(dot(edge, edge), 1e-6), 0.0, 1.0);
        nearest = min(nearest, distance(at, from + edge * along));
        bool crosses = (from.y > at.y) != (from.y + edge.y > at.y);
        if (crosses && at.x < from.x + (at.y - from.y) / edge.y * edge.x) inside = !inside;
    }
    shown = Picture(point) * tint * (inside ? 0.0 : clamp(nearest / max(SoftRange, 1.0), 0.0, 1.0));
}
