in vec2 uv;
uniform sampler2D _MainTex;
uniform vec4 colDiffuse;
out vec4 colour;

void main() {
    colour = texture(_MainTex, uv) * vec4(colDiffuse.rgb * colDiffuse.a, colDiffuse.a);
}
