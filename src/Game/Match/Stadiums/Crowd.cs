using Engine.Drawing;

namespace Strikora.Match;

/// <summary>Shows and hides the spectators of a stadium, and animates them frame by frame.</summary>
public sealed class Crowd : BaseCrowd
{
    const string FrameMaterialProperty = "_Frame";

    public Material? crowdMaterial;

    /// <summary>
    /// The texture for each frame of the animation. If all are the same sprite sheet, the material's "_Frame" selects the
    /// frame.
    /// </summary>
    public Texture[] crowdAnimation = [];
    public SceneObject? crowdRoot;

    /// <summary>Animation frames per second.</summary>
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
        crowdMaterial.SetFloat(FrameMaterialProperty, frame);
    }

    public override void Show() => crowdRoot.IfAlive()?.SetActive(true);

    public override void Hide() => crowdRoot.IfAlive()?.SetActive(false);
}
