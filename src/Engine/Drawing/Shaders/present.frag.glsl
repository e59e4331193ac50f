in vec2 place, spot;
out vec4 fragColor;
uniform sampler2D picture;
uniform vec2 texel;

#ifdef SMOOTH
// FXAA: blurs along edges only, for a world drawn without supersampling.
vec3 antialiased() {
    const vec3 grey = vec3(0.30, 0.59, 0.11);
    vec3 middle = texture(picture, place).rgb;
    float a = dot(texture(picture, place + vec2(-0.5, -0.5) * texel).rgb, grey), b = dot(texture(picture, place + vec2(0.5, -0.5) * texel).rgb, grey);
    float c = dot(texture(picture, place + vec2(-0.5, 0.5) * texel).rgb, grey), d = dot(texture(picture, place + vec2(0.5, 0.5) * texel).rgb, grey), m = dot(middle, grey);
    float low = min(m, min(min(a, b), min(c, d))), high = max(m, max(max(a, b), max(c, d)));
    if (high - low < max(0.05, high * 0.12)) return middle;
    vec2 edge = vec2((c + d) - (a + b), (a + c) - (b + d));
    edge = clamp(edge / (min(abs(edge.x), abs(edge.y)) + max((a + b + c + d) * 0.03, 0.008)), -6.0, 6.0) * texel;
    vec3 near = 0.5 * (texture(picture, place - edge / 6.0).rgb + texture(picture, place + edge / 6.0).rgb);
    vec3 wide = 0.5 * near + 0.25 * (texture(picture, place - edge / 2.0).rgb + texture(picture, place + edge / 2.0).rgb);
    float w = dot(wide, grey);
    return w < low || w > high ? near : wide;
}
#elif defined(UPSCALE)
// Two bilinear taps soften the steps of an enlarged picture; FXAA would cost a slow machine a quarter of its frame.
vec3 antialiased() { return 0.5 * (texture(picture, spot + 0.3 * texel).rgb + texture(picture, spot - 0.3 * texel).rgb); }
#else
vec3 antialiased() { return texture(picture, place).rgb; }
#endif

void main() {
    // Corners a little darker and cooler: the eye stays with the hero.
    vec2 outward = place - 0.5;
    float vignette = smoothstep(0.25, 0.85, length(outward * vec2(0.9, 1.1)));
    vec3 color = antialiased();
#ifndef UPSCALE
    // A little more contrast; shadows lean to blue, lights to gold.
    float grey = dot(color, vec3(0.30, 0.59, 0.11));
    color = mix(color, color * color * (3.0 - 2.0 * color), 0.35);
    color *= mix(vec3(0.95, 0.98, 1.08), vec3(1.05, 1.02, 0.96), smoothstep(0.1, 0.75, grey));
#endif
    fragColor = vec4(color * mix(vec3(1.0), vec3(0.74, 0.78, 0.86), vignette), 1);
}
