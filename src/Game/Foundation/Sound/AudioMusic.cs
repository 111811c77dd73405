namespace Strikora.Foundation;

/// <summary>Background music that comes and goes softly.</summary>
public sealed class AudioMusic : Component
{
    public float targetVolume = 1;
    /// <summary>Volume a second.</summary>
    public float fadeInSpeed = 1, fadeOutSpeed = 1;

    public bool IsFading => throw new NotImplementedException();
    public void FadeIn() => throw new NotImplementedException();
    public void FadeOut() => throw new NotImplementedException();
}
