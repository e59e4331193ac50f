in vec3 surfaceNormal, point;
out vec4 pixel;

// The checker's two colours, the undergrowth beside it, and what grows on it.
uniform vec4 light, dark, edge, petal;
uniform vec2 tile = vec2(2.0, 2.34);
uniform float halfWidth, tufts, flowers, pebbles;

vec2 hash2(vec2 p) { return vec2(hash(p), hash(p + 17.3)); }

// A few blades of grass that stand up the picture: how much of them covers a point.
float tuft(vec2 p, float size) {
    float cover = 0.0;
    for (float i = -1.0; i <= 1.0; i++) {
        float up = p.y / size, bend = i * (0.12 + 0.34 * up * up);
        float thick = 0.075 * (1.0 - up * up);
        cover = max(cover, smoothstep(thick, thick * 0.4, abs(p.x / size - bend)) * step(0.0, up) * step(up, 1.0 - abs(i) * 0.25));
    }
    return cover;
}

void main() {
    vec2 p = point.xz, t = (p + vec2(halfWidth, 0.5 * tile.y)) / tile, id = floor(t), f = fract(t);
    float broad = noise(p * 0.33), soft = noise(p * 1.3) * 0.6 + noise(p * 4.3) * 0.4;
    float inside = halfWidth - abs(p.x) + (noise(vec2(p.y * 1.1, sign(p.x) * 9.0)) - 0.5) * 0.7;
    vec3 ground = mix(dark.rgb, light.rgb, mod(id.x + id.y, 2.0));
    float border = min(min(f.x, 1.0 - f.x) * tile.x, min(f.y, 1.0 - f.y) * tile.y) + (soft - 0.5) * 0.06;
    ground *= (0.91 + 0.10 * soft + 0.10 * broad) * mix(0.94, 1.0, smoothstep(0.02, 0.09, border));

    // Each cell may bear one thing; none reaches over its cell's edge.
    vec2 cell = floor(p / 1.3), jitter = hash2(cell), q = p - (cell + 0.25 + jitter * vec2(0.5, 0.2)) * 1.3;
    float kind = hash(cell + 5.1);
    float green = tuft(q, 0.34 + 0.22 * jitter.x) * step(kind, tufts);
    ground = mix(ground, light.rgb * (jitter.y > 0.45 ? 1.16 : 0.78), green * 0.75);
    if (kind > 1.0 - flowers) {
        vec2 c = q - vec2(0.0, 0.2);
        float r = length(c), around = atan(c.y, c.x) + jitter.x * 6.0, leaf = 0.115 * (0.72 + 0.28 * cos(around * 5.0));
        ground = mix(ground, dark.rgb * 0.7, smoothstep(0.17, 0.08, length(c + vec2(-0.03, 0.05))) * 0.6);
        ground = mix(ground, jitter.y > 0.5 ? petal.rgb : vec3(0.97, 0.95, 0.9), smoothstep(leaf + 0.02, leaf - 0.01, r));
        ground = mix(ground, vec3(0.96, 0.74, 0.2), smoothstep(0.055, 0.035, r));
    }
    else if (kind > 1.0 - flowers - pebbles) {
        vec2 c = (q - vec2(0.0, 0.2)) / vec2(0.16, 0.12) / (0.6 + 0.6 * jitter.x);
        ground = mix(ground, dark.rgb * 0.62, smoothstep(1.25, 0.9, length(c + vec2(-0.25, 0.25))) * 0.7);
        ground = mix(ground, mix(vec3(0.52, 0.53, 0.55), vec3(0.74, 0.74, 0.72), smoothstep(-0.6, 0.8, c.y - c.x)), smoothstep(1.05, 0.9, length(c)));
    }

    vec3 wild = edge.rgb * (0.72 + 0.5 * soft) * (0.9 + 0.2 * broad);
    wild = mix(wild, edge.rgb * 1.25, tuft(q, 0.6) * 0.6);
    ground *= mix(0.74, 1.0, smoothstep(0.0, 1.1, inside));
    vec3 color = mix(wild, ground, smoothstep(-0.03, 0.05, inside));
    vec3 up = vec3(0, 1, 0);
    pixel = vec4(color * (lit(up, toLight.y, sunlight(point, up), 1.0) + lamplight(point, up)), 1);
}
