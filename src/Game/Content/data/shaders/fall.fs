in vec2 uv;
in float thin;
uniform vec4 tint;
out vec4 colour;

void main() {
    colour = vec4(tint.rgb, 1.0) * (tint.a * thin * clamp(1.3 - dot(uv, uv) * 1.3, 0.0, 1.0));
}
