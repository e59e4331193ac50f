layout(location = 0) in vec3 position;
layout(location = 1) in vec4 place;
layout(location = 2) in vec4 paint;

out vec4 shape, color;

void main() {
    shape = place;
    color = paint;
    gl_Position = viewProjection * vec4(position, 1);
}
