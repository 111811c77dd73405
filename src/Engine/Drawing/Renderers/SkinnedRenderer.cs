using Engine.Animation;

namespace Engine.Drawing;

/// <summary>
/// Draws a mesh that follows the bones of an animated figure. Far from the camera, a simpler mesh is drawn instead.
/// </summary>
public class SkinnedRenderer : Renderer
{
    public Animator? Figure { get; set; }
    public Mesh? Mesh { get; set; }
    public Mesh? LowDetailMesh { get; set; }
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
        var mesh =
            LowDetailMesh != null && view.Size(place) < .5f / GraphicsQuality.Current.MaxFullDetailDistance
                ? LowDetailMesh
                : Mesh;
        if (mesh == null)
        {
            return;
        }
        var shader = Material.PrepareShader(view);
        shader.Set("here", view.LightAt(place));
        Prepare(shader);
        shader.Draw(mesh, Transform.ToWorldMatrix, Figure.SkinningMatricesAt(Transform));
    }

    /// <summary>Passes values that the material doesn't contain to the shader.</summary>
    protected virtual void Prepare(ShaderProgram shader) { }

    public override void DrawShadow(ShadowProjector projector)
    {
        if (
            CastsShadow
            && Figure != null
            && projector.IsShadowVisible(Transform.Position, Radius)
            && (LowDetailMesh ?? Mesh) is { } mesh
        )
        {
            projector.Draw(mesh, Transform.ToWorldMatrix, Figure.SkinningMatricesAt(Transform));
        }
    }
}
