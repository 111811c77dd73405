// A spectator for the crowd's picture: evenly lit, since the stand's own light comes later.
in vec3 normal;
in vec3 place;
in vec2 uv;
in float shade;
in float bare;
uniform sampler2D _MainTex;
uniform sampler2D skin;
uniform vec4 colDiffuse;
uniform float trousers;           // up to this height in metres; 0 for none
out vec4 colour;

void main() {
    vec3 base = mix(texture(_MainTex, uv).rgb * colDiffuse.rgb, texture(skin, uv).rgb, step(0.75, bare));
    base = place.y < trousers ? vec3(0.15, 0.17, 0.23) : base;
    base *= base;
    colour = vec4(sqrt(base * (0.55 + 0.55 * max(dot(normalize(normal), normalize(vec3(-0.3, 0.8, 0.6))), 0.0)) * mix(0.5, 1.0, shade)), 1.0);
}
