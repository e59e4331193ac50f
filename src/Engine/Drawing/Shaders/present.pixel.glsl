in vec2 place;
out vec4 pixel;
uniform sampler2D picture;

void main() {
    // Corners a little darker and cooler: the eye stays with the hero.
    vec2 out2 = place - 0.5;
    float far = smoothstep(0.25, 0.85, length(out2 * vec2(0.9, 1.1)));
    pixel = vec4(texture(picture, place).rgb * mix(vec3(1.0), vec3(0.74, 0.78, 0.86), far), 1);
}
