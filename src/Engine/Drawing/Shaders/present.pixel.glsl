in vec2 place;
out vec4 pixel;
uniform sampler2D picture;

void main() { pixel = vec4(texture(picture, place).rgb, 1); }
