// Like plain.vs, but draws the same mesh at many positions.
in vec3 vertexPosition;
in vec3 vertexNormal;
in vec2 vertexTexCoord;
in vec2 vertexTexCoord2;
in vec4 vertexColor;
in mat4 instance;
uniform mat4 mvp;
// Rows of the matrix that places the parent object in the world.
uniform vec4 base0;
uniform vec4 base1;
uniform vec4 base2;
out vec3 place;
out vec3 normal;
out vec2 uv;
out vec2 baked;
out vec4 own;

void main() {
    vec4 p = instance * vec4(vertexPosition, 1.0);
    vec3 n = mat3(instance) * vertexNormal;
    place = vec3(dot(base0, p), dot(base1, p), dot(base2, p));
    normal = vec3(dot(base0.xyz, n), dot(base1.xyz, n), dot(base2.xyz, n));
    uv = vertexTexCoord;
    baked = vertexTexCoord2;
    own = vertexColor;
    gl_Position = mvp * vec4(place, 1.0);
}
