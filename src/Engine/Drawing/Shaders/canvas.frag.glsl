in vec2 ground, uv;
in vec4 color;
flat in vec4 shape;      // a picture: grey, glow, -1, 0; a box: half its size, radius, ring (or minus softness)
uniform sampler2D sheet;
#ifdef CLIPPED
uniform vec4 clip;       // middle and half size
uniform float clipRadius;
#endif
out vec4 fragColor;

// What is switched off has this hue; Painter gives it to boxes.
const vec3 slate = vec3(0.72, 0.8, 1.0);

float box(vec2 p, vec2 size, float radius) {
    vec2 q = abs(p) - size + radius;
    return min(max(q.x, q.y), 0.0) + length(max(q, 0.0)) - radius;
}

void main() {
#ifdef BOXES
    float away = box(uv, shape.xy, shape.z);
    if (shape.w > 0.0) away = abs(away + shape.w * 0.5) - shape.w * 0.5;
    float seen = shape.w < 0.0 ? 1.0 - smoothstep(shape.w, -shape.w, away) : clamp(0.5 - away / length(dFdx(uv)), 0.0, 1.0);
    fragColor = vec4(color.rgb, 1.0) * (color.a * seen);
#else
    fragColor = texture(sheet, uv) * vec4(color.rgb * color.a, color.a);
    fragColor.rgb = mix(fragColor.rgb, dot(fragColor.rgb, vec3(0.3, 0.59, 0.11)) * slate, shape.x);
    fragColor.a *= 1.0 - shape.y;
#endif
#ifdef CLIPPED
    fragColor *= clamp(0.5 - box(ground - clip.xy, clip.zw, clipRadius) / length(dFdx(ground)), 0.0, 1.0);
#endif
}
