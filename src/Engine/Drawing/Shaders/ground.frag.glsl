in vec3 point, shadowPlace;
out vec4 fragColor;

// The checker's two colours, the undergrowth beside it, what grows on it, the path, and water from the shore to the middle.
uniform vec4 light, dark, edge, petal, soil, stones, shallow, deep;
uniform float halfWidth, near, far, tufts, flowers, pebbles, ripples, cracks;
uniform float water, wet[32], paved[32], standing[32];  // a bit for each tile of a row
uniform float paving, lanterns;
uniform vec4 lantern[24], glow;           // where each stands, and the colour of their light
uniform vec4 dusk;                        // what the light is multiplied by where the wood begins
uniform vec4 shade;                       // the same in the field, at its rim and around what stands there
uniform float crowded, leaves, seed;
uniform float style;                      // a GroundStyle
const float CLOUDS = 1.0, HALL = 2.0;
const vec2 tile = vec2(2.0, 2.34);

vec2 hash2(vec2 p) { return vec2(hash(p), hash(p + 17.3)); }

// Share of the lanterns' light that reaches a point.
float warmth(vec2 p) {
    float dark = 1.0;
    for (int i = 0; i < int(lanterns); i++) {
        vec2 offset = (p - lantern[i].xy) / 5.6;
        float left = max(1.0 - dot(offset, offset), 0.0);
        dark *= 1.0 - left * left * 0.78;
    }
    return 1.0 - dark;
}

float isWet(ivec2 at) {
    if (at.y < 0 || at.y > 31) return 0.0;
    // A river does not end at the field's edge.
    return float((int(wet[at.y]) >> clamp(at.x, 0, int(2.0 * halfWidth / tile.x) - 1)) & 1);
}

// Water tiles flow into each other: 1 in the middle of a pond, 0.5 at its shore.
float pond(vec2 p) {
    vec2 c = (p + vec2(halfWidth, 0.5 * tile.y)) / tile - 0.5, f = fract(c);
    ivec2 i = ivec2(floor(c));
    return mix(mix(isWet(i), isWet(i + ivec2(1, 0)), f.x), mix(isWet(i + ivec2(0, 1)), isWet(i + ivec2(1, 1)), f.x), f.y);
}

// Round heaps side by side (cellular noise): 1 on top of one, 0 between them.
float billow(vec2 p) {
    float nearest = 1.0;
    for (int i = 0; i < 9; i++) {
        vec2 cell = beside(floor(p), vec2(i % 3 - 1, i / 3 - 1)), offset = cell + 0.2 + 0.6 * hash2(cell) - p;
        nearest = min(nearest, dot(offset, offset));
    }
    return 1.0 - nearest;
}

// Fields, woods and a river, from very high up.
vec3 farmland(vec2 p) {
    vec2 c = mat2(0.9, 0.42, -0.42, 0.9) * p * vec2(1.25, 1.5) + 0.25 * sin(p.yx * 0.9);
    c.x += hash(vec2(floor(c.y), 2.0)) * 5.0;
    vec2 border = abs(fract(c) - 0.5);
    float crop = hash(floor(c));
    vec3 land = crop > 0.72 ? vec3(0.9, 0.76, 0.32) : mix(vec3(0.24, 0.5, 0.24), vec3(0.56, 0.74, 0.3), crop / 0.72);
    land = mix(land, vec3(0.16, 0.36, 0.22), 0.7 * smoothstep(0.41, 0.48, max(border.x, border.y)));
    // Here a wood, there a red roof.
    float tree = length(fract(p * 2.6) - 0.5);
    land = mix(land, vec3(0.14, 0.42, 0.2) * (1.3 - tree), smoothstep(0.6, 0.63, noise(p * 0.55) - tree * 0.15));
    if (crop > 0.36 && crop < 0.44) land = mix(land, vec3(1.0, 0.36, 0.2), smoothfall(0.22, 0.16, max(border.x, border.y)));
    return mix(land, vec3(0.5, 0.8, 1.0), smoothfall(0.2, 0.13, abs(mod(p.x + p.y * 0.6 + sin(p.y * 1.1) * 0.8, 11.0) - 5.5)));
}

#ifdef PAINT
// A few blades of grass that stand up the picture: how much of them covers a point.
float tuft(vec2 p, float size) {
    float cover = 0.0;
    for (float i = -1.0; i <= 1.0; i++) {
        float up = p.y / size, bend = i * (0.12 + 0.34 * up * up);
        // Never 0: beyond the tip smoothfall still needs two edges.
        float thick = 0.075 * max(1.0 - up * up, 0.01);
        cover = max(cover, smoothfall(thick, thick * 0.4, abs(p.x / size - bend)) * step(0.0, up) * step(up, 1.0 - abs(i) * 0.25));
    }
    return cover;
}

// Ridges that the wind has left, in patches: from -1 in their lee to 1 on their crest.
float ripple(vec2 p) {
    float phase = fract(p.y * 0.95 + p.x * 0.3 + noise(p * 0.45) * 2.4 + sin(p.x * 1.5) * 0.1);
    return (smoothstep(0.0, 0.22, phase) - smoothstep(0.22, 1.0, phase) - 0.5) * 2.0 * smoothstep(0.25, 0.65, noise(p * 0.22 + 11.0));
}

// How much of a crack covers a point: the edges of Voronoi cells, in patches.
float crack(vec2 p) {
    vec2 c = p / 3.1 + noise(p * 1.4) * 0.07;
    float nearest = 9.0, second = 9.0;
    for (int i = 0; i < 9; i++) {
        vec2 cell = beside(floor(c), vec2(i % 3 - 1, i / 3 - 1));
        float away = distance(c, cell + hash2(cell));
        second = min(second, max(nearest, away));
        nearest = min(nearest, away);
    }
    return (smoothfall(0.03, 0.008, second - nearest) + 0.25 * smoothfall(0.2, 0.0, second - nearest)) * smoothstep(0.35, 0.7, noise(p * 0.25 + 5.0));
}

float isPaved(vec2 p) {
    ivec2 at = ivec2(floor((p + vec2(halfWidth, 0.5 * tile.y)) / tile));
    if (at.y < 0 || at.y > 31 || at.x < 0) return 0.0;
    return float((int(paved[at.y]) >> at.x) & 1);
}

// The left end of a flagstone. It strays, so that stones are broad and narrow.
float seam(vec2 stone) { return stone.x + (hash(stone) - 0.5) * 0.5; }

// Flagstones in rows, each whole or not there: its colour, and how much of it covers a point.
vec4 flagstone(vec2 p) {
    const vec2 size = vec2(2.0, 1.755);
    float row = floor(p.y / size.y), shift = hash(vec2(row, 3.7)) * 0.6 + mod(row, 2.0) * 0.5;
    vec2 at = vec2(floor(p.x / size.x + shift), row);
    float left = seam(at), right = seam(beside(at, vec2(1, 0))), x = p.x / size.x + shift;
    if (x < left) { at = beside(at, vec2(-1, 0)); right = left; left = seam(at); }
    else if (x > right) { at = beside(at, vec2(1, 0)); left = right; right = seam(beside(at, vec2(1, 0))); }
    vec2 middle = vec2(((left + right) * 0.5 - shift) * size.x, (row + 0.5) * size.y), reach = vec2((right - left) * size.x, size.y) * 0.5 - 0.06;
    float luck = hash(at + 8.3);
    if (isPaved(middle + (luck - 0.5) * 0.5) < 0.5 || luck * 0.3 + noise(middle * 0.55) > 1.04) return vec4(0);
    vec2 q = abs(p - middle) - reach + 0.3;
    float inside = 0.3 - length(max(q, 0.0)) - min(max(q.x, q.y), 0.0) + (noise(p * 5.0) - 0.5) * 0.05;
    vec2 offset = (p - middle) / reach;
    float bevel = smoothfall(0.13, 0.0, inside) * clamp((offset.y - offset.x) * 0.8, -1.0, 1.0);
    vec3 stone = mix(stones.rgb, stones.rgb * vec3(0.93, 0.94, 0.97), luck) * (0.93 + 0.1 * noise(p * 1.6 + luck * 9.0)) * (1.0 + 0.08 * bevel);
    return vec4(stone, smoothstep(0.0, 0.035, inside));
}

// All that lies still.
vec3 field(vec2 p) {
    vec2 t = (p + vec2(halfWidth, 0.5 * tile.y)) / tile, id = floor(t), f = fract(t);
    float broad = noise(p * 0.33), soft = noise(p * 1.3) * 0.6 + noise(p * 4.3) * 0.4;
    float ends = min(p.y - near, far - p.y);
    float inside = min(halfWidth - abs(p.x) + (noise(vec2(p.y * 1.1, sign(p.x) * 9.0)) - 0.5) * 0.7, ends + (noise(vec2(p.x * 1.1, sign(p.y - near) * 7.0)) - 0.5) * 0.7);
    vec3 ground = mix(dark.rgb, light.rgb, mod(id.x + id.y, 2.0));
    float border = min(min(f.x, 1.0 - f.x) * tile.x, min(f.y, 1.0 - f.y) * tile.y) + (soft - 0.5) * 0.06;
    ground *= (0.91 + 0.10 * soft + 0.10 * broad) * mix(0.94, 1.0, smoothstep(0.02, 0.09, border));

    if (cracks > 0.0) ground = mix(ground, vec3(0.92, 0.98, 1.0), crack(p) * cracks);
    else if (ripples > 0.0) ground *= 1.0 + 0.08 * ripples * ripple(p);

    // Each cell may bear one thing; none reaches over its cell's edge.
    vec2 cell = floor(p / 1.3), jitter = hash2(cell), q = p - (cell + 0.25 + jitter * vec2(0.5, 0.2)) * 1.3;
    float kind = hash(cell + 5.1);
    float green = tuft(q, 0.42 + 0.3 * jitter.x) * step(kind, tufts) * sign(tufts);
    ground = mix(ground, light.rgb * (jitter.y > 0.45 ? 1.16 : 0.78), green * 0.75);
    if (kind > 1.0 - flowers) {
        vec2 c = q - vec2(0.0, 0.2);
        float r = length(c), around = atan(c.y, c.x) + jitter.x * 6.0, leaf = 0.165 * (0.72 + 0.28 * cos(around * 5.0));
        ground = mix(ground, dark.rgb * 0.7, smoothfall(0.24, 0.12, length(c + vec2(-0.03, 0.05))) * 0.6);
        ground = mix(ground, jitter.y > 0.5 ? petal.rgb : vec3(0.97, 0.95, 0.9), smoothfall(leaf + 0.02, leaf - 0.01, r));
        ground = mix(ground, vec3(0.96, 0.74, 0.2), smoothfall(0.075, 0.055, r));
    }
    else if (kind > 1.0 - flowers - pebbles) {
        vec2 c = (q - vec2(0.0, 0.2)) / vec2(0.16, 0.12) / (0.6 + 0.6 * jitter.x);
        ground = mix(ground, dark.rgb * 0.62, smoothfall(1.25, 0.9, length(c + vec2(-0.25, 0.25))) * 0.7);
        ground = mix(ground, mix(vec3(0.52, 0.53, 0.55), vec3(0.74, 0.74, 0.72), smoothstep(-0.6, 0.8, c.y - c.x)), smoothfall(1.05, 0.9, length(c)));
    }

    if (paving > 0.0) {
        vec4 stone = flagstone(p);
        float trodden = stone.a + flagstone(p + vec2(-0.07, 0.08)).a * (1.0 - stone.a) * 0.5;
        ground = mix(ground * mix(1.0, 0.76, trodden), stone.rgb, stone.a);
    }

    vec3 wild = edge.rgb * (0.72 + 0.5 * soft) * (0.9 + 0.2 * broad);
    float grassy = sign(tufts);
    wild = mix(wild, edge.rgb * 1.25, tuft(q, 0.6) * 0.6 * grassy);
    if (ripples > 0.0) wild = edge.rgb * (0.86 + 0.12 * soft + 0.14 * broad + 0.12 * ripples * ripple(p));
    ground *= mix(0.74, 1.0, smoothstep(0.0, 1.1, inside));
    vec3 color = mix(wild, ground, smoothstep(-0.03, 0.05, inside));

    // The path wanders a little and fades into the field.
    float bend = (noise(vec2(p.y * 0.21, 3.0)) - 0.5) * 1.6 * smoothstep(1.0, 8.0, -ends);
    float onPath = 1.9 - abs(p.x - bend) + (noise(p * 0.8 + 7.0) - 0.5) * 1.3 + (noise(p * 2.1 + 3.0) - 0.5) * 0.4;
    vec3 earth = soil.rgb * (0.86 + 0.16 * noise(p * 1.1) + 0.10 * noise(p * vec2(5.0, 7.0))) * mix(0.80, 1.0, smoothstep(0.0, 0.8, onPath));
    // Some grass has come back in its middle.
    earth = mix(earth, dark.rgb * 0.95, tuft(q, 0.5) * step(kind, 0.5) * 0.8 * grassy);
    if (kind > 0.8) {
        vec2 c = (q - vec2(0.1, 0.2)) / vec2(0.24, 0.17) / (0.5 + 0.6 * jitter.x);
        earth = mix(earth, soil.rgb * 0.6, smoothfall(1.25, 0.9, length(c + vec2(-0.25, 0.25))) * 0.7);
        earth = mix(earth, mix(vec3(0.50, 0.49, 0.50), vec3(0.74, 0.72, 0.69), smoothstep(-0.6, 0.8, c.y - c.x)), smoothfall(1.05, 0.9, length(c)));
    }
    color = mix(color, earth, smoothstep(0.0, 0.12, onPath) * smoothfall(1.4, -0.4, ends + noise(p * 1.7) * 1.2));
    // Evening comes out of the wood: clear in the middle, blue towards the trees; the path stays in sight.
    return color * mix(dusk.rgb, vec3(1), max(smoothstep(-2.0, 5.0, inside), 0.6 * smoothstep(0.0, 0.5, onPath)));
}

vec3 clouds(vec2 p) {
    vec2 t = (p + vec2(halfWidth, 0.5 * tile.y)) / tile, id = floor(t), f = fract(t) * 2.0 - 1.0;
    float heap = billow(p * 0.55), slope = billow(p * 0.55 + vec2(0.07, -0.09)) - heap;
    float pillow = 1.0 - pow(pow(abs(f.x), 4.0) + pow(abs(f.y), 4.0), 1.5) * 0.5;
    vec3 quilt = mix(dark.rgb, light.rgb, mod(id.x + id.y, 2.0));
    quilt *= (0.93 + 0.06 * pillow + 0.012 * (f.y - f.x)) * (0.97 + 0.06 * noise(p * 0.4));
    // In patches the cloud swells through its quilt.
    quilt = mix(quilt, soil.rgb * (0.84 + 0.12 * heap + 0.22 * slope), 0.75 * smoothstep(0.56, 0.6, noise(p * 0.17 + 4.0) + (heap - 0.8) * 0.3));
    if (paving > 0.0) quilt = mix(quilt, stones.rgb * (0.95 + 0.05 * pillow), isPaved(p) * smoothstep(0.5, 0.62, pillow));
    float inside = min(halfWidth - abs(p.x), min(p.y - near, far - p.y));
    float bank = max(inside + 1.5, 2.9 - abs(p.x)) + (heap - 0.8) * 2.2;
    vec3 fluff = soil.rgb * (0.86 + 0.14 * heap + 0.35 * slope);
    vec3 sky = mix(edge.rgb, soil.rgb, 0.3 * smoothstep(0.45, 0.85, noise(p * vec2(0.16, 0.4)))) * mix(0.82, 1.0, smoothfall(0.0, -1.2, bank));
    vec3 color = mix(sky, fluff, smoothstep(-0.04, 0.04, bank));
    color = mix(color, quilt * mix(0.9, 1.0, smoothstep(0.0, 1.0, inside)), smoothstep(-0.04, 0.04, inside + (0.85 - heap) * 1.1));
    return color * mix(dusk.rgb, vec3(1), smoothstep(-4.0, 4.0, inside));
}

// A carpet with a braid along its edge, so far inside it.
vec3 carpet(vec2 p, float inside) {
    vec2 lozenge = abs(fract(p / tile + vec2(0.5, 0.0)) - 0.5);
    vec3 cloth = stones.rgb * (0.94 + 0.08 * noise(p * 6.0)) * (1.0 + 0.12 * smoothfall(0.05, 0.03, abs(lozenge.x + lozenge.y - 0.36)));
    cloth = mix(cloth, petal.rgb, 0.55 * smoothfall(0.085, 0.065, lozenge.x + lozenge.y) * step(0.7, inside));
    return mix(cloth, petal.rgb, max(smoothfall(0.11, 0.08, abs(inside - 0.2)), 0.6 * smoothfall(0.045, 0.02, abs(inside - 0.5))));
}

// How much light falls on a point through the arched windows of the left wall.
float windowLight(vec2 p) {
    const float spacing = 9.36, reach = 8.5, halfSpan = 1.9;
    float along = p.x + halfWidth - 1.2, across = mod(p.y + along * 0.5, spacing) - 0.5 * spacing;
    float arch = min(halfSpan - length(vec2(max(along - reach, 0.0) * 0.6, across)), along);
    float bars = min(abs(across), abs(mod(along + 1.4, 2.8) - 1.4)) - 0.08;
    return smoothstep(0.0, 0.2, min(arch, bars));
}

vec3 hall(vec2 p) {
    vec2 t = (p + vec2(halfWidth, 0.5 * tile.y)) / tile, id = floor(t), f = fract(t);
    float inside = min(halfWidth - abs(p.x), min(p.y - near, far - p.y));
    float joint = min(min(f.x, 1.0 - f.x) * tile.x, min(f.y, 1.0 - f.y) * tile.y);
    vec2 slab = p + hash2(id) * 40.0;
    float vein = smoothfall(0.04, 0.0, abs(noise(slab * 0.6) * 0.8 + noise(slab * 2.2) * 0.2 - 0.5));
    vec3 marble = mix(dark.rgb, light.rgb, mod(id.x + id.y, 2.0)) * (0.95 + 0.07 * hash(id) + 0.06 * vein + 0.04 * (f.y - f.x));
    marble *= mix(0.86, 1.0, smoothstep(0.015, 0.06, joint));
    // Gold is inlaid where four slabs meet, at every other such corner, and in a band along the walls.
    vec2 corner = floor(t + 0.5), toCorner = abs(t - corner);
    float stud = mod(corner.x + corner.y, 2.0) < 0.5 && inside > 1.0 ? 0.12 - toCorner.x - toCorner.y : -1.0;
    float inlay = max(stud * 1.5, 0.07 - abs(inside - 0.55));
    marble = mix(marble * mix(1.0, 0.85, smoothstep(-0.06, -0.03, inlay)), petal.rgb, 0.6 * smoothstep(-0.015, 0.015, inlay));
    marble *= mix(0.8, 1.0, smoothstep(0.0, 1.1, inside));
    vec2 brick = vec2(p.x / 1.5 + floor(p.y) * 0.5, p.y), mortar = abs(fract(brick) - 0.5);
    vec3 bricks = edge.rgb * (0.85 + 0.25 * hash(floor(brick))) * mix(0.7, 1.0, smoothfall(0.49, 0.44, max(mortar.x, mortar.y)));
    vec3 color = mix(mix(bricks, soil.rgb, step(-0.35, inside)), marble, step(0.0, inside));
    // From the nearest tile without carpet.
    float laid = inside < 0.0 ? 3.0 - abs(p.x) : isPaved(p) - 0.01;
    for (int i = 0; i < 9 && inside >= 0.0; i++) {
        vec2 other = vec2(i % 3 - 1, i / 3 - 1), gap = max(abs(f - 0.5 - other) - 0.5, 0.0) * tile;
        if (isPaved(p + other * tile) < 0.5) laid = min(laid, length(gap));
    }
    if (laid > 0.0) color = carpet(p, laid);
    color *= 1.0 + vec3(0.2, 0.16, 0.06) * windowLight(p) * step(0.0, inside);
    return color * mix(dusk.rgb, vec3(1), smoothstep(-3.0, 5.0, inside));
}

bool isTaken(vec2 tileAt) {
    ivec2 at = ivec2(tileAt);
    return at.x >= 0 && at.y >= 0 && at.y <= 31 && ((int(standing[at.y]) >> at.x) & 1) == 1;
}

// The sky's light that things standing nearby keep from the floor (ambient occlusion).
float occlusion(vec2 p) {
    vec2 t = (p + vec2(halfWidth, 0.5 * tile.y)) / tile, id = floor(t);
    float away = 9.0;
    for (int i = 0; i < 9; i++) {
        vec2 other = id + vec2(i % 3 - 1, i / 3 - 1);
        if (isTaken(other)) away = min(away, length(max(abs(t - 0.5 - other) * tile - vec2(0.4, 0.55), 0.0)));
    }
    return smoothfall(1.3, 0.0, away);
}

// What the light in the field is multiplied by: bright and warm in the middle, and towards the rim the shade of what stands
// there, dappled by leaves or soft.
vec3 roomLight(vec2 p) {
    vec2 q = mat2(0.86, 0.5, -0.5, 0.86) * p + seed * 5.3;
    float broad = noise(q * 0.3) - 0.5, leaf = noise(q * 1.1 + 9.1) * 0.65 + noise(q * 2.6) * 0.35 - 0.5;
    vec2 middle = vec2(0, 0.5 * (near + far)), reach = vec2(halfWidth, 0.5 * (far - near));
    // From a rim with round corners. On the left, where the sun stands, the shade is longer.
    float inside = 8.0 - length(max(abs(p - middle - vec2(0.9, 0)) - reach + 8.0, 0.0)) + 5.0 * broad;
    float rim = mix(smoothfall(6.0, -1.5, inside), smoothstep(-0.09, 0.09, leaf * 0.9 + 0.42 - inside / 7.0), leaves * 0.75);
    vec2 beyond = max(abs(p - middle) - reach, 0.0);
    return mix(mix(vec3(1.14, 1.1, 1.02), shade.rgb, rim), vec3(1), smoothstep(0.0, 3.0, max(beyond.x, beyond.y)));
}

// The field from above, painted once. Alpha is 0 where there may be water, else its upper half is the lanterns' light.
void main() {
    float d = water > 0.0 ? pond(point.xz + (vec2(noise(point.xz * 0.9), noise(point.xz * 0.9 + 31.0)) - 0.5) * 0.55) - 0.5 : -1.0;
    vec3 color = style == CLOUDS ? clouds(point.xz) : style == HALL ? hall(point.xz) : field(point.xz);
    color *= roomLight(point.xz);
    if (crowded > 0.0) color *= mix(vec3(1), shade.rgb, occlusion(point.xz));
    fragColor = vec4(color, d > -0.25 ? 0.0 : 0.5 + 0.5 * warmth(point.xz));
}
#else
uniform sampler2D painting;
uniform vec4 paintingArea;                // its corner on the floor and 1 / size

void main() {
    vec2 p = point.xz;
    vec2 spot = (p - paintingArea.xy) * paintingArea.zw;
#ifdef DRY
    vec4 painted = texture(painting, spot);
#else
    // Alpha has two meanings, which must not blend.
    vec4 painted = vec4(texture(painting, spot).rgb, texelFetch(painting, ivec2(spot * vec2(textureSize(painting, 0))), 0).a);
#endif
#ifdef SHORE
    if (painted.a < 0.49) discard;
#endif
    vec3 color = painted.rgb;
    float sun = sunlight(shadowPlace), own = 0.0, warm = 2.0 * painted.a - 1.0;
#ifdef WATER
    if (painted.a < 0.49) {
        warm = warmth(p);
        float soft = noise(p * 1.3) * 0.6 + noise(p * 4.3) * 0.4;
        vec2 wobble = (vec2(noise(p * 0.9), noise(p * 0.9 + 31.0)) - 0.5) * 0.55;
        float d = pond(p + wobble) - 0.5;
        if (style == CLOUDS) {
            // A hole with a fluffy rim; far below lies the land, and other clouds drift over it.
            float fluff = (billow(p * 0.7) - 0.8) * 0.3, behind = pond(p + wobble + vec2(0.0, 0.55)) - 0.5 - fluff;
            color = mix(color, soil.rgb * (1.0 + fluff), smoothstep(-0.17, -0.14, d + fluff * 0.4));
            vec3 sky = mix(shallow.rgb, mix(farmland(p), deep.rgb, 0.3), smoothstep(-0.1, 0.3, behind));
            vec2 below = p + vec2(time * 0.4, 0.0);
            float heap = noise(below * vec2(0.45, 0.8)) + noise(below * 2.2) * 0.25;
            sky = mix(sky, vec3(0.95), smoothstep(0.72, 1.05, heap) * 0.8);
            float open = smoothstep(-0.012, 0.012, d - fluff);
            color = mix(color, mix(soil.rgb * 0.72, sky, smoothstep(-0.01, 0.02, behind)), open);
            // Nothing is there for a shadow to fall on.
            own = open * 0.6;
            sun = mix(sun, 1.0, open);
            warm *= 1.0 - open;
        }
        else if (d > -0.2) {
            // A bare rim, then the bank's wall on the far side, then the water with the bank's shadow on it.
            vec3 rim = mix(soil.rgb * 0.92, dark.rgb, 0.25) * (0.78 + 0.4 * soft);
            color = mix(color, rim, smoothstep(-0.17, -0.09, d + (soft - 0.5) * 0.08));
            float behind = pond(p + wobble + vec2(0.0, 0.5)) - 0.5, before = pond(p + wobble - vec2(0.34, 0.3)) - 0.5;
            vec2 flow = vec2(time * 0.16, time * 0.11);
            float swell = noise(p * vec2(0.9, 1.5) + flow) + noise(p * vec2(1.3, 2.1) - flow * 1.4) * 0.7;
            vec3 pool = mix(shallow.rgb, deep.rgb, smoothstep(0.02, 0.42, d + (swell - 0.85) * 0.08));
            float line = abs(swell - 0.86);
            pool += vec3(0.16, 0.2, 0.2) * smoothfall(0.035, 0.0, line) * smoothstep(0.04, 0.2, d);
            pool = mix(pool, vec3(0.93, 0.98, 0.95), smoothfall(0.045, 0.02, abs(d - 0.05 - 0.02 * sin(time * 1.3 + p.x * 1.7 + p.y))) * 0.75);
            pool *= mix(0.66, 1.0, smoothstep(-0.03, 0.05, before));
            vec3 wall = soil.rgb * 0.62 * (0.7 + 0.5 * noise(p * vec2(3.0, 0.8)));
            pool = mix(wall, pool, smoothstep(-0.01, 0.03, behind));
            float wetness = smoothstep(-0.012, 0.012, d);
            color = mix(color, pool, wetness);
            own = wetness * 0.25;
            warm *= 1.0 - wetness * 0.7;
        }
    }
#endif
    vec3 up = vec3(0, 1, 0);
    color *= mix(lit(up, toLight.y, sun, 1.0), vec3(1.12), own) + lamplight(point, up);
    // Light on grass would be lime: what amber touches turns amber.
    fragColor = vec4(mix(color, glow.rgb, warm * glow.a) + glow.rgb * (warm * 0.2), 1);
}
#endif
