uniform vec4 part;                        // of the picture that is shown: its corner and size
out vec2 place, spot;

void main() {
    place = vec2(gl_VertexID == 1 ? 2 : 0, gl_VertexID == 2 ? 2 : 0);
    spot = part.xy + place * part.zw;
    gl_Position = vec4(place * 2.0 - 1.0, 0, 1);
}
