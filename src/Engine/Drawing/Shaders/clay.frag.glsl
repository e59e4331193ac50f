in vec3 surfaceNormal, point;
in vec4 surface;
flat in vec4 flash;
flat in float glow, unshadowed;
out vec4 fragColor;

void main() {
    vec3 n = normalize(surfaceNormal);
    float facing = dot(n, toLight), sun = max(sunlight(point, n), unshadowed);
    vec3 light = lit(n, facing, sun, surface.a) + lamplight(point, n) * (0.3 + 0.7 * surface.a);
    // Clay takes a soft sheen, and the sky draws its edge.
    float sheen = pow(max(dot(n, normalize(toLight + toEye)), 0.0), 28.0) * 0.22 * sun;
    float rim = pow(1.0 - max(dot(n, toEye), 0.0), 3.0) * (0.10 + 0.28 * sun) * surface.a;
    vec3 color = surface.rgb * mix(light, vec3(1.25), glow) + (sheen + rim) * vec3(1.0, 0.95, 0.85) * mix(skyColor.rgb, sunColor.rgb, sun) * (1.0 - glow);
#ifdef RIM
    // Stands in for the outlines that a slow machine leaves out.
    color *= mix(0.35, 1.0, max(glow, smoothstep(0.12, 0.42, dot(n, toEye))));
#endif
    fragColor = vec4(mix(color, flash.rgb, flash.a), 1);
#ifdef THROUGH
    fragColor.a = 0.5;
#endif
}
