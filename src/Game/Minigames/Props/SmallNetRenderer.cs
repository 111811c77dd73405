using Engine.Drawing;

namespace Strikora.Minigames;

/// <summary>Draws the net of a mini goal cord by cord, like the nets of the stadium.</summary>
public sealed class SmallNetRenderer : Renderer
{
    public SmallNetRenderer() => Order = DrawOrder.SeeThrough;

    public override bool IsSeeThrough => true;

    public override void Draw(View view)
    {
        var effect = Effect.Of("net").Begin(view);
        effect.Set("twine", view.Light.Sky * .7f + view.Light.SunColour * .45f);
        effect.Set("hit", Vector3.Zero);
        effect.Set("push", Vector3.Zero);
        effect.DrawThin(PropModels.Mesh("goal_small_net"), Transform.ToWorldMatrix);
    }
}
