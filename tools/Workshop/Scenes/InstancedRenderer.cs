using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// Draws the same mesh many times in one draw call. Each copy has its own transform relative to the object, which the
/// shader reads from the attribute "instance".
/// </summary>
public class InstancedRenderer : Renderer
{
    Matrix4x4[] places = [];

    public Mesh? Mesh { get; set; }
    public Material? Material { get; set; } = new("many", "plain");
    public int Count { get; private set; }

    public void Add(in Matrix4x4 place)
    {
        if (Count == places.Length)
        {
            Array.Resize(ref places, Math.Max(16, Count * 2));
        }
        places[Count++] = Matrix4x4.Transpose(place);
    }

    public override void Draw(View view)
    {
        if (Mesh == null || Material == null || Count == 0)
        {
            return;
        }
        var effect = Material.Use(view);
        effect.Set("here", view.LightAt(Transform.Position));
        effect.Set("base0", Row(0));
        effect.Set("base1", Row(1));
        effect.Set("base2", Row(2));
        effect.Draw(Mesh, places, Count);
    }

    Vector4 Row(int i)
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
