in vec4 shape, color;
out vec4 fragColor;
uniform sampler2D picture;

void main() {
    vec4 spot = texture(picture, shape.xy);
    if (shape.z > 0.0) {
        float across = 1.0 - abs(shape.y);
        spot = vec4(shape.z > 1.5 ? across * across : smoothstep(0.0, 0.35, across));
        if (shape.w > 0.0) {
            float dash = abs(fract(shape.x / shape.w / 2.0) - 0.5) * 4.0;
            spot *= smoothstep(0.85, 1.15, dash);
        }
    }
    fragColor = spot * color;
}
