in vec4 surface;
flat in vec4 flash;
out vec4 fragColor;

void main() {
    vec3 dark = mix(vec3(0.13, 0.08, 0.13), surface.rgb * 0.30, 0.45);
    fragColor = vec4(mix(dark, flash.rgb * 0.6, flash.a * 0.7), 1);
}
