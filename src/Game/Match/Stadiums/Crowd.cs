using Engine.Drawing;

namespace Strikora.Match;

/// <summary>The spectators of a stadium, as a flip-book.</summary>
public sealed class Crowd : BaseCrowd
{
    const string Frame = "_Frame";

    public Material? crowdMaterial;

    /// <summary>Its pictures, one after the other. They may be one sheet that holds all moments: the material is told which shows.</summary>
    public Texture[] crowdAnimation = [];
    public SceneObject? crowdRoot;

    /// <summary>Pictures a second.</summary>
    public float cheeringIntensity = 10;

    public int currentFrame;
    float frameTimeout;

    protected override void OnDisabled()
    {
        base.OnDisabled();
        ShowFrame(0);
    }

    protected override void OnUpdate()
    {
        if (crowdAnimation.Length == 0 || cheeringIntensity <= 0)
        {
            return;
        }
        frameTimeout += Time.Delta;
        if (frameTimeout < 1 / cheeringIntensity)
        {
            return;
        }
        frameTimeout = 0;
        currentFrame = (currentFrame + 1) % crowdAnimation.Length;
        ShowFrame(currentFrame);
    }

    void ShowFrame(int frame)
    {
        if (crowdMaterial == null || frame >= crowdAnimation.Length)
        {
            return;
        }
        crowdMaterial.MainTexture = crowdAnimation[frame];
        crowdMaterial.SetFloat(Frame, frame);
    }

    public override void Show() => crowdRoot.Alive()?.SetActive(true);

    public override void Hide() => crowdRoot.Alive()?.SetActive(false);
}
