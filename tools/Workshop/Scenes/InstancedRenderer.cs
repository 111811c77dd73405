using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// Draws the same mesh many times in one draw call. Each copy has its own transform relative to the object, which the
/// shader reads from the attribute "instance".
/// </summary>
public class InstancedRenderer : Renderer
{
    Matrix4x4[] transforms = [];

    public Mesh? Mesh { get; set; }
    public Material? Material { get; set; } = new("many", "plain");
    public int Count { get; private set; }

    public void Add(in Matrix4x4 transform)
    {
        if (Count == transforms.Length)
        {
            Array.Resize(ref transforms, Math.Max(16, Count * 2));
        }
        transforms[Count++] = Matrix4x4.Transpose(transform);
    }

    public override void Draw(View view)
    {
        if (Mesh == null || Material == null || Count == 0)
        {
            return;
        }
        var shader = Material.PrepareShader(view);
        shader.Set("here", view.LightAt(Transform.Position));
        shader.Set("base0", GetWorldMatrixColumn(0));
        shader.Set("base1", GetWorldMatrixColumn(1));
        shader.Set("base2", GetWorldMatrixColumn(2));
        shader.Draw(Mesh, transforms, Count);
    }

    Vector4 GetWorldMatrixColumn(int i)
    {
        var m = Transform.ToWorldMatrix;
        return i switch
        {
            0 => new(m.M11, m.M21, m.M31, m.M41),
            1 => new(m.M12, m.M22, m.M32, m.M42),
            _ => new(m.M13, m.M23, m.M33, m.M43),
        };
    }
}
