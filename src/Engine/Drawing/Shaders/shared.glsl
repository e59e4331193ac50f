uniform mat4 viewProjection;
uniform vec3 toEye;                       // the same everywhere: there is no perspective
uniform vec3 toLight;
uniform float time;

float hash(vec2 p) { p = fract(p * vec2(0.1031, 0.1030)); p += dot(p, p.yx + 33.33); return fract((p.x + p.y) * p.x * 17.0); }

// The cell so many cells beside another. A mere sum could be multiplied out in the hash by a compiler; that rounds otherwise than in the cell
// itself, and hard lines would run across the floor.
vec2 beside(vec2 cell, vec2 by) { return floor(cell + by + 0.5); }

float noise(vec2 p) {
    vec2 i = floor(p), j = beside(i, vec2(1)), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(mix(hash(i), hash(vec2(j.x, i.y)), f.x), mix(hash(vec2(i.x, j.y)), hash(j), f.x), f.y);
}

// From 0 at the first edge to 1 at the second, which is lower: smoothstep need not work that way round.
float smoothfall(float high, float low, float x) { return 1.0 - smoothstep(low, high, x); }

uniform mat4 shadowMatrix;
uniform sampler2D shadowMap, sceneryShadows;
uniform vec2 shadowTexel;

// A point of a surface as the shadow map has it.
vec3 toShadowMap(vec3 p, vec3 n) { return (shadowMatrix * vec4(p + n * 0.06, 1)).xyz * 0.5 + vec3(0.5, 0.5, 0.4996); }

float nearestToSun(vec2 spot) {
#ifdef TWO_SHADOW_MAPS
    return min(texture(shadowMap, spot).r, texture(sceneryShadows, spot).r);
#else
    return texture(shadowMap, spot).r;
#endif
}

// Share of the sun that reaches such a point: percentage-closer filtering.
float sunShare(vec3 q) {
#if SHADOW_TAPS == 0
    return 1.0;
#else
    vec2 t = q.xy / shadowTexel - 0.5, f = fract(t), base = (floor(t) + 0.5) * shadowTexel;
    float sum = 0.0;
    for (int y = 1 - SHADOW_TAPS; y <= SHADOW_TAPS; y++) {
        float wy = y == 1 - SHADOW_TAPS ? 1.0 - f.y : y == SHADOW_TAPS ? f.y : 1.0;
        for (int x = 1 - SHADOW_TAPS; x <= SHADOW_TAPS; x++) {
            float wx = x == 1 - SHADOW_TAPS ? 1.0 - f.x : x == SHADOW_TAPS ? f.x : 1.0;
            sum += wx * wy * step(q.z, nearestToSun(base + vec2(x, y) * shadowTexel));
        }
    }
    float side = float(2 * SHADOW_TAPS - 1);
    return sum / (side * side);
#endif
}

// Never quite dark: the meadow throws light around.
float sunlight(vec3 q) { return mix(0.16, 1.0, sunShare(q)); }

uniform vec4 sunColor, skyColor;
uniform int lamps;
uniform vec4 lampPlace[4];                // and how far each reaches
uniform vec3 lampColor[4];

vec3 lamplight(vec3 p, vec3 n) {
    vec3 sum = vec3(0);
#ifdef LAMPS
    for (int i = 0; i < lamps; i++) {
        vec3 toLamp = lampPlace[i].xyz - p;
        float range = length(toLamp), left = max(1.0 - range / lampPlace[i].w, 0.0);
        sum += lampColor[i] * left * left * smoothstep(-0.5, 0.9, dot(n, toLamp) / max(range, 0.01));
    }
#endif
    return sum;
}

// Warm sun with a soft edge, cool sky from above, a little of the ground from below.
vec3 lit(vec3 n, float facing, float sun, float occlusion) {
    float wrap = smoothstep(-0.05, 0.42, facing) * 0.72 + max(facing, 0.0) * 0.28;
    vec3 sky = mix(vec3(0.27, 0.22, 0.27), vec3(0.37, 0.43, 0.60), n.y * 0.5 + 0.5) * skyColor.rgb;
    return vec3(0.88, 0.76, 0.56) * sunColor.rgb * wrap * sun + sky * occlusion;
}

// Clay as it is seen under a share of the sun.
vec3 clay(vec4 surface, vec4 flash, float glow, vec3 p, vec3 n, float sun) {
    vec3 light = lit(n, dot(n, toLight), sun, surface.a) + lamplight(p, n) * (0.3 + 0.7 * surface.a);
    // It takes a soft sheen, and the sky draws its edge.
    float sheen = pow(max(dot(n, normalize(toLight + toEye)), 0.0), 28.0) * 0.22 * sun;
    float rim = pow(clamp(1.0 - dot(n, toEye), 0.0, 1.0), 3.0) * (0.10 + 0.28 * sun) * surface.a;
    vec3 color = surface.rgb * mix(light, vec3(1.25), glow) + (sheen + rim) * vec3(1.0, 0.95, 0.85) * mix(skyColor.rgb, sunColor.rgb, sun) * (1.0 - glow);
#ifdef CORNERS
    // Stands in for the outlines that a slow machine leaves out.
    color *= mix(0.35, 1.0, max(glow, smoothstep(0.12, 0.42, dot(n, toEye))));
#endif
    return mix(color, flash.rgb, flash.a);
}
