namespace Engine.Drawing;

/// <summary>Draws a mesh at its object's position.</summary>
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
        var effect = Material.Use(view);
        effect.Set("here", view.LightAt(Transform.Position));
        effect.Draw(Mesh, Transform.ToWorldMatrix);
    }

    public override void Cast(ShadowCaster caster)
    {
        if (CastsShadow && Mesh != null)
        {
            caster.Draw(Mesh, Transform.ToWorldMatrix);
        }
    }
}
