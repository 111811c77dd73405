namespace Engine.Drawing;

/// <summary>Draws shadows on flat ground by projecting meshes onto it along the direction of one light.</summary>
public sealed class ShadowCaster
{
    Effect? still;
    Effect? boned;
    View view = null!;
    Vector3 ray;
    Vector4 sheet;
    Vector4 channel;

    internal void Set(View seen, Vector3 toLight, Vector4 area, Vector4 into)
    {
        view = seen;
        ray = toLight;
        sheet = area;
        channel = into;
    }

    /// <summary>
    /// Whether the shadow of an object with this position and radius may fall on ground that the camera sees.
    /// </summary>
    public bool Reaches(Vector3 place, float radius)
    {
        // The centre of the shadow on the ground, and its radius in the direction of the light.
        var middle = place - ray * (place.Y / ray.Y);
        float reach = radius * ray.Length() / ray.Y;
        var half = new Vector3(reach, 0, reach);
        return MathF.Abs(middle.X - sheet.X) < sheet.Z + reach
            && MathF.Abs(middle.Z - sheet.Y) < sheet.W + reach
            && view.Sees(middle - half, middle + half);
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
