using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>Shows the weight of a cell of the AI's grid as a coloured box, from cyan (0) to red (1).</summary>
public sealed class Weight : Renderer
{
    static Mesh? boxMesh;

    public Vector2 matrixPos;
    public float weight;
    public BoxCollider? box;

    readonly Material material = new("plain");

    public Weight() => Order = DrawOrder.SeeThrough;

    public override bool IsTransparent => true;
    public Colour GizmoColor => new Colour(0, 255, 255).Lerp(new(255, 0, 0), weight).WithAlpha(.5f);

    public override void Draw(View view)
    {
        if (boxMesh == null)
        {
            var b = new MeshBuilder();
            b.AddBox(new(0, -.5f, 0), Vector3.One, Colour.White, static (_, _) => Vector2.One);
            boxMesh = b.ToMesh();
        }
        material.Colour = GizmoColor;
        material
            .PrepareShader(view)
            .Draw(boxMesh, Matrix4x4.CreateScale(box?.Size ?? Vector3.One) * Transform.ToWorldMatrix);
    }
}
