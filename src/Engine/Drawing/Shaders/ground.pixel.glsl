in vec3 surfaceNormal, point;
out vec4 pixel;

uniform vec4 light, dark, edge;
uniform vec2 tile = vec2(2.0, 2.34);
uniform float halfWidth = 11.0;

void main() {
    vec2 t = (point.xz + vec2(halfWidth, 0.5 * tile.y)) / tile, id = floor(t), f = fract(t);
    float soft = noise(point.xz * 1.3) * 0.6 + noise(point.xz * 5.0) * 0.4;
    vec3 color = mix(dark.rgb, light.rgb, mod(id.x + id.y, 2.0)) * (0.88 + 0.24 * soft);
    float border = min(min(f.x, 1.0 - f.x), min(f.y, 1.0 - f.y));
    color *= mix(0.93, 1.0, smoothstep(0.0, 0.05, border));
    if (abs(point.x) > halfWidth) color = edge.rgb * (0.8 + 0.4 * soft);
    pixel = vec4(color * lit(vec3(0, 1, 0), toLight.y, sunlight(point, vec3(0, 1, 0)), 1.0), 1);
}
