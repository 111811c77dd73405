using Engine.Animation;

namespace Engine.Drawing;

/// <summary>
/// Draws a mesh that follows the bones of an animated figure. Far from the camera, a simpler mesh is drawn instead.
/// </summary>
public class SkinnedRenderer : Renderer
{
    public Animator? Figure { get; set; }
    public Mesh? Mesh { get; set; }
    public Mesh? FarMesh { get; set; }
    public Material? Material { get; set; }
    public bool CastsShadow { get; set; } = true;

    /// <summary>Radius in units around the object that contains the whole figure.</summary>
    public float Radius { get; set; } = 7;

    public override void Draw(View view)
    {
        var place = Transform.Position;
        if (Figure == null || Material == null || !view.Sees(place, Radius))
        {
            return;
        }
        var mesh = FarMesh != null && view.Size(place) < .5f / Quality.Current.NearFigures ? FarMesh : Mesh;
        if (mesh == null)
        {
            return;
        }
        var effect = Material.Use(view);
        effect.Set("here", view.LightAt(place));
        Prepare(effect);
        effect.Draw(mesh, Transform.ToWorldMatrix, Figure.BonesAt(Transform));
    }

    /// <summary>Passes values to the shader that the material doesn't contain.</summary>
    protected virtual void Prepare(Effect effect) { }

    public override void Cast(ShadowCaster caster)
    {
        if (
            CastsShadow
            && Figure != null
            && caster.Reaches(Transform.Position, Radius)
            && (FarMesh ?? Mesh) is { } mesh
        )
        {
            caster.Draw(mesh, Transform.ToWorldMatrix, Figure.BonesAt(Transform));
        }
    }
}
