namespace Engine.Drawing;

/// <summary>Planar shadows: projects meshes onto the ground along one light.</summary>
public sealed class ShadowCaster
{
    Effect? still;
    Effect? boned;
    Vector3 ray;
    Vector4 sheet;
    Vector4 channel;

    internal void Set(Vector3 toLight, Vector4 area, Vector4 into)
    {
        ray = toLight;
        sheet = area;
        channel = into;
    }

    /// <summary>Whether the shadow of a body at this place may fall on the ground that is seen.</summary>
    public bool Reaches(Vector3 place, float radius)
    {
        // Where the light lays its middle, and how long it makes it.
        float x = place.X - ray.X * place.Y / ray.Y - sheet.X;
        float z = place.Z - ray.Z * place.Y / ray.Y - sheet.Y;
        float reach = radius * (1 + 1 / ray.Y);
        return MathF.Abs(x) < sheet.Z + reach && MathF.Abs(z) < sheet.W + reach;
    }

    Effect Ready(Effect effect)
    {
        effect.Set("ray", ray);
        effect.Set("sheet", sheet);
        effect.Set("channel", channel);
        return effect;
    }

    public void Draw(Mesh mesh, in Matrix4x4 at) => Ready(still ??= Effect.Of("caster")).Draw(mesh, at);

    public void Draw(Mesh mesh, in Matrix4x4 at, Matrix4x4[] bones) =>
        Ready(boned ??= Effect.Of("caster", "caster", "BONES")).Draw(mesh, at, bones);
}
