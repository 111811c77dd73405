using Engine.Drawing;

namespace Strikora.Minigames;

/// <summary>Draws the net of a mini goal cord by cord, like the nets of the stadium.</summary>
public sealed class SmallNetRenderer : Renderer
{
    public SmallNetRenderer() => Order = DrawOrder.SeeThrough;

    public override bool IsTransparent => true;

    public override void Draw(View view)
    {
        var shader = ShaderProgram.Get("net").SetView(view);
        shader.Set("twine", view.Light.SkyColour * .7f + view.Light.SunColour * .45f);
        shader.Set("hit", Vector3.Zero);
        shader.Set("push", Vector3.Zero);
        shader.DrawDoubleSided(PropModels.Mesh("goal_small_net"), Transform.ToWorldMatrix);
    }
}
