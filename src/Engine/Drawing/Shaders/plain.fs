// Objects with a texture, lit by the light at their position. Vertex colours that are not opaque glow.
in vec3 place;
in vec3 normal;
in vec2 uv;
in vec2 baked;
in vec4 own;
uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform vec2 here;
out vec4 colour;

void main() {
    vec4 t = texture(_MainTex, uv);
    vec3 base = own.rgb * t.rgb * _Color.rgb;
    base *= base;
    vec3 c = base * mix(lightOn(normalize(normal), baked.x * here.x, baked.y * here.y), vec3(1.6), 1.0 - own.a);
    float a = t.a * _Color.a;
    colour = vec4(finish(c, distance(eye, place)) * a, a);
}
