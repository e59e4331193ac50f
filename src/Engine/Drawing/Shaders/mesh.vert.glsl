layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec4 color;       // alpha: baked occlusion
layout(location = 3) in vec2 uv;
layout(location = 4) in vec4 rowX;
layout(location = 5) in vec4 rowY;
layout(location = 6) in vec4 rowZ;
layout(location = 7) in vec4 paint;
layout(location = 8) in vec4 tint;
layout(location = 9) in vec2 extra;

out vec3 surfaceNormal, point, shadowPlace;
out vec4 surface;
out vec2 place;
flat out vec4 flash;                      // the same for a whole mesh
flat out float glow, unshadowed;

#ifdef CORNERS
// Software shades up to 16 pixels for a triangle that covers two, so it lights the corners instead: in the sun and out of it.
out vec3 sunny, shady;
#endif

#ifdef OUTLINE
uniform vec2 outline;                     // its width on the picture
#endif

void main() {
    vec4 p = vec4(position, 1);
    point = vec3(dot(rowX, p), dot(rowY, p), dot(rowZ, p));
    // Right under uneven scale too.
    surfaceNormal = normalize(vec3(dot(cross(rowY.xyz, rowZ.xyz), normal), dot(cross(rowZ.xyz, rowX.xyz), normal), dot(cross(rowX.xyz, rowY.xyz), normal)));
    surface = vec4(color.rgb * paint.rgb, color.a);
    flash = tint;
    place = uv;
    glow = extra.x;
    unshadowed = extra.y;
    shadowPlace = toShadowMap(point, surfaceNormal);
#ifdef CORNERS
    sunny = clay(surface, flash, glow, point, surfaceNormal, 1.0);
    shady = clay(surface, flash, glow, point, surfaceNormal, unshadowed);
#endif
#ifdef THROUGH
    gl_Position = viewProjection * vec4(point + toEye * 10.0, 1);
#else
    gl_Position = viewProjection * vec4(point, 1);
#endif
#ifdef WATER
    // Just behind the shore, which is drawn first.
    gl_Position.z += 0.00001;
#endif
#ifdef OUTLINE
    vec2 outward = (viewProjection * vec4(surfaceNormal, 0)).xy / outline;
    // What shrinks to nothing takes its line with it.
    gl_Position.xy += outward / max(length(outward), 0.001) * outline * min(length(rowY.xyz) * 4, 1);
    gl_Position.z += 0.0006;
#endif
}
