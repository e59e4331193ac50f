layout(location = 0) in vec3 place;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec4 vertexColor;
layout(location = 3) in vec4 vertexShape;
out vec2 ground, uv;
out vec4 color;
flat out vec4 shape;

void main() {
    ground = place.xy;
    uv = vertexUv;
    color = vertexColor;
    shape = vertexShape;
    gl_Position = viewProjection * vec4(place, 1);
}
