in vec2 uv;
in vec3 light;
in float far;
uniform sampler2D _MainTex;
out vec4 colour;

void main() {
    vec4 t = texture(_MainTex, uv);                        // colours already multiplied by alpha
    if (t.a < 0.3) discard;
    vec3 base = t.rgb / t.a;
    colour = vec4(finish(base * base * light, far), 1.0) * smoothstep(0.3, 0.75, t.a);
}
