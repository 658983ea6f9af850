// What the light sees of those who throw a shadow.
uniform mat4 _Matrix_VP;
#vertex
void main() {
    Place(position);
    gl_Position = _Matrix_VP * vec4(position, 1.0);
}
#fragment
void main() { shown = vec4(Picture(point).a * tint.a); }
