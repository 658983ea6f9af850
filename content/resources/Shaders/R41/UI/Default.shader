// A widget as it is, or in grey while the whole game is.
uniform bool UGUI_GRAY;

void main() {
    shown = Picture(point) * tint;
    if (UGUI_GRAY) shown.rgb = vec3(dot(shown.rgb, vec3(0.299, 0.587, 0.114)));
}
