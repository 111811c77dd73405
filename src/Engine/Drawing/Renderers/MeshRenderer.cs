namespace Engine.Drawing;

public class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }
    public Material? Material { get; set; }
    public bool CastsShadow { get; set; } = true;

    public override void Draw(View view)
    {
        if (Mesh == null || Material == null)
        {
            return;
        }
        var shader = Material.PrepareShader(view);
        shader.Set("here", view.LightAt(Transform.Position));
        shader.Draw(Mesh, Transform.ToWorldMatrix);
    }

    public override void DrawShadow(ShadowProjector projector)
    {
        if (CastsShadow && Mesh != null)
        {
            projector.Draw(Mesh, Transform.ToWorldMatrix);
        }
    }
}
