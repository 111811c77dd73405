namespace Engine.Drawing;

/// <summary>Lays bodies flat on the ground, along one light.</summary>
public sealed class ShadowCaster
{
    Effect? still, boned;
    Vector3 ray;
    Vector4 sheet, channel;

    internal void Set(Vector3 toLight, Vector4 area, Vector4 into) => (ray, sheet, channel) = (toLight, area, into);

    Effect Ready(Effect effect)
    {
        effect.Set("ray", ray);
        effect.Set("sheet", sheet);
        effect.Set("channel", channel);
        return effect;
    }

    public void Draw(Mesh mesh, in Matrix4x4 at) => Ready(still ??= Effect.Of("caster")).Draw(mesh, at);
    public void Draw(Mesh mesh, in Matrix4x4 at, Matrix4x4[] bones) => Ready(boned ??= Effect.Of("caster", "caster", "BONES")).Draw(mesh, at, bones);
}
