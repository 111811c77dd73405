using Engine.Drawing;

namespace Strikora.Match;

/// <summary>The spectators of a stadium.</summary>
public sealed class Crowd : BaseCrowd
{
    public Material? crowdMaterial;
    public Texture[] crowdAnimation = [];
    public SceneObject? crowdRoot;
    /// <summary>Pictures of the flip-book a second.</summary>
    public float cheeringIntensity = 10;

    public override void Show() => crowdRoot.Alive()?.SetActive(true);
    public override void Hide() => crowdRoot.Alive()?.SetActive(false);
}
