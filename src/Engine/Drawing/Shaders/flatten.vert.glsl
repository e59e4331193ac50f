layout(location = 0) in vec3 position;
layout(location = 4) in vec4 rowX;
layout(location = 5) in vec4 rowY;
layout(location = 6) in vec4 rowZ;

out vec4 shadow;

// PlanarShadow: onto a level plane, with one light and one colour for the scene.
uniform float _ShadowAttitude;
uniform vec4 _ShadowingLightDir, _ShadowColor;
// PlaneShadow: onto any plane (normal, distance), fading away from the object (from, over, strength).
uniform vec4 _WorldPos, _ShadowProjDir, _ShadowPlane, _ShadowFadeParams;
uniform float _ShadowFalloff;
// PlaneShadowCaster: onto the ground's own plane, along the sun.
uniform mat4 _World2Ground, _Ground2World;

// What lies below the plane is lifted onto it.
vec3 project(vec3 p, vec3 direction, vec4 plane) {
    float height = dot(p, plane.xyz) - plane.w;
    return p + direction * max(height, 0.0) / max(-dot(direction, plane.xyz), 0.01) - plane.xyz * min(height, 0.0);
}

void main() {
    vec4 p = vec4(position, 1);
    vec3 point = vec3(dot(rowX, p), dot(rowY, p), dot(rowZ, p));
#if defined(PlanarShadow)
    point = project(point, _ShadowingLightDir.xyz, vec4(0, 1, 0, _ShadowAttitude));
    shadow = _ShadowColor;
#elif defined(PlaneShadow)
    point = project(point, _ShadowProjDir.xyz, _ShadowPlane);
    float fade = clamp((distance(point.xz, _WorldPos.xz) - _ShadowFadeParams.x) / (2.0 * _ShadowFadeParams.y), 0.0, 1.0);
    shadow = vec4(0, 0, 0, _ShadowFadeParams.z * pow(1.0 - fade, _ShadowFalloff));
#else
    point = project((_World2Ground * vec4(point, 1)).xyz, mat3(_World2Ground) * -toLight, vec4(0, 1, 0, 0.02));
    point = (_Ground2World * vec4(point, 1)).xyz;
    shadow = vec4(0, 0, 0, 0.5);
#endif
    gl_Position = viewProjection * vec4(point, 1);
}
