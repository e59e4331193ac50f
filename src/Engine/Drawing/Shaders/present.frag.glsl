in vec2 place;
out vec4 fragColor;
uniform sampler2D picture;

#ifdef SMOOTH
// FXAA: blurs along edges only, for a world drawn without supersampling.
vec3 antialiased() {
    vec2 unit = 1.0 / vec2(textureSize(picture, 0));
    const vec3 grey = vec3(0.30, 0.59, 0.11);
    vec3 middle = texture(picture, place).rgb;
    float a = dot(texture(picture, place + vec2(-0.5, -0.5) * unit).rgb, grey), b = dot(texture(picture, place + vec2(0.5, -0.5) * unit).rgb, grey);
    float c = dot(texture(picture, place + vec2(-0.5, 0.5) * unit).rgb, grey), d = dot(texture(picture, place + vec2(0.5, 0.5) * unit).rgb, grey), m = dot(middle, grey);
    float low = min(m, min(min(a, b), min(c, d))), high = max(m, max(max(a, b), max(c, d)));
    if (high - low < max(0.05, high * 0.12)) return middle;
    vec2 edge = vec2((c + d) - (a + b), (a + c) - (b + d));
    edge = clamp(edge / (min(abs(edge.x), abs(edge.y)) + max((a + b + c + d) * 0.03, 0.008)), -6.0, 6.0) * unit;
    vec3 near = 0.5 * (texture(picture, place - edge / 6.0).rgb + texture(picture, place + edge / 6.0).rgb);
    vec3 wide = 0.5 * near + 0.25 * (texture(picture, place - edge / 2.0).rgb + texture(picture, place + edge / 2.0).rgb);
    float w = dot(wide, grey);
    return w < low || w > high ? near : wide;
}
#else
vec3 antialiased() { return texture(picture, place).rgb; }
#endif

void main() {
    // Corners a little darker and cooler: the eye stays with the hero.
    vec2 outward = place - 0.5;
    float vignette = smoothstep(0.25, 0.85, length(outward * vec2(0.9, 1.1)));
    fragColor = vec4(antialiased() * mix(vec3(1.0), vec3(0.74, 0.78, 0.86), vignette), 1);
}
