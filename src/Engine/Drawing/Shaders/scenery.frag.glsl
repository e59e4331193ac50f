out vec4 fragColor;
uniform sampler2D picture, depth;         // as the sun lights it, and beside that all in shade
uniform vec2 corner;                      // of the part that is shown
uniform float toShade;                    // from one to the other

void main() {
    vec2 at = gl_FragCoord.xy + corner;
    ivec2 pixel = ivec2(at);
    float sun = sunShare(toShadowMap(vec3(at, texelFetch(depth, pixel, 0).r), vec3(0)));
    fragColor = mix(texelFetch(picture, pixel + ivec2(toShade, 0), 0), texelFetch(picture, pixel, 0), sun);
}
