// Drops that burst on the grass round the middle of the view: each card lives for a moment at one place, then at another.
in vec3 vertexPosition;
in vec2 vertexTexCoord;
uniform mat4 mvp;
uniform vec2 middle;
out vec2 uv;
out float life;
float odd(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }

void main() {
    float clock = time * 3.2 + vertexPosition.y, turn = floor(clock);
    life = fract(clock);
    vec2 home = vec2(odd(vertexPosition.xz + turn * 0.013), odd(vertexPosition.zx * 1.7 + turn * 0.017));
    const vec2 area = vec2(90.0, 70.0);
    vec2 at = clamp(middle + (home - 0.5) * area, vec2(-126.0, -60.0), vec2(126.0, 60.0));
    float size = mix(0.12, 0.55, life);
    uv = vertexTexCoord;
    gl_Position = mvp * vec4(at.x + uv.x * size, 0.03, at.y + uv.y * size, 1.0);
}
