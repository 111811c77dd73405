namespace Engine.Drawing;

/// <summary>Draws a picture in the world. It lies in the x-y plane of its object and is visible from both sides.</summary>
public class SpriteRenderer : Renderer
{
    public SpriteRenderer() => Order = DrawOrder.SeeThrough;

    public override bool IsTransparent => true;

    public Texture? Texture { get; set; }
    public Colour Colour { get; set; } = Colour.White;

    /// <summary>Size in units, before the object's scale is applied.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Whether the picture fills the whole view of every camera, wherever the object is.</summary>
    public bool FillsScreen { get; set; }

    public float Alpha
    {
        get => Colour.A / 255f;
        set => Colour = Colour.WithAlpha(value);
    }

    /// <summary>A square of one unit in x and y, centred on the origin.</summary>
    public static Mesh UnitSquare
    {
        get
        {
            if (field != null)
            {
                return field;
            }
            var b = new MeshBuilder();
            ushort K(float x, float y) =>
                b.AddVertex(new(x - .5f, y - .5f, 0), -Vector3.UnitZ, new(x, 1 - y), Vector2.One, Colour.White);
            b.AddTwoSidedFace(K(0, 0), K(1, 0), K(1, 1), K(0, 1));
            return field = b.ToMesh();
        }
    }

    public override void Draw(View view)
    {
        if (Colour.A == 0)
        {
            return;
        }
        var shader = ShaderProgram.Get("sprite").SetView(view);
        shader.Set("_MainTex", Texture ?? Texture.White);
        shader.SetTint(Colour);
        var at = Matrix4x4.CreateScale(Size.X, Size.Y, 1) * Transform.ToWorldMatrix;
        if (FillsScreen)
        {
            float far = view.NearPlane * 1.05f;
            float w = view.HalfSize.X * 2 * (view.IsOrthographic ? 1 : far);
            float h = view.HalfSize.Y * 2 * (view.IsOrthographic ? 1 : far);
            var r = view.Right * w;
            var u = view.Up * h;
            var c = view.CameraPosition + view.Forward * far;
            at = new(
                r.X,
                r.Y,
                r.Z,
                0,
                u.X,
                u.Y,
                u.Z,
                0,
                view.Forward.X,
                view.Forward.Y,
                view.Forward.Z,
                0,
                c.X,
                c.Y,
                c.Z,
                1
            );
        }
        Raylib_cs.Rlgl.DisableBackfaceCulling();
        shader.Draw(UnitSquare, at);
        Raylib_cs.Rlgl.EnableBackfaceCulling();
    }
}
