out vec4 fragColor;

#ifdef CORNERS
in vec3 shadowPlace, sunny, shady;

// Such small figures need no soft edge of a shadow.
void main() { fragColor = vec4(mix(shady, sunny, mix(0.16, 1.0, step(shadowPlace.z, nearestToSun(shadowPlace.xy)))), 1); }
#else
in vec3 surfaceNormal, point;
in vec4 surface;
flat in vec4 flash;
flat in float glow, unshadowed;

void main() {
    vec3 n = normalize(surfaceNormal);
    float sun = max(sunlight(toShadowMap(point, n)), unshadowed);
    fragColor = vec4(clay(surface, flash, glow, point, n, sun), 1);
#ifdef THROUGH
    fragColor.a = 0.5;
#endif
}
#endif
