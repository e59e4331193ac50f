in vec4 shadow;
out vec4 fragColor;

// The light to take away from a ground of middle brightness.
void main() { fragColor = vec4((1.0 - shadow.rgb) * shadow.a * 0.5, 0); }
