using Engine.Sound;

namespace Strikora.Foundation;

/// <summary>Background music that comes and goes softly.</summary>
public sealed class AudioMusic : Component
{
    public float targetVolume = 1;
    /// <summary>Volume a second.</summary>
    public float fadeInSpeed = 1, fadeOutSpeed = 1;

    AudioSource _music = null!;
    bool _isFadeIn, _isFadeOut;

    public bool IsFading => _isFadeIn || _isFadeOut;

    public void FadeIn()
    {
        if (_music.IsPlaying) return;
        _music.Play();
        _isFadeIn = true;
    }

    public void FadeOut()
    {
        if (_music.IsPlaying) _isFadeOut = true;
    }

    protected override void OnWake()
    {
        _music = Get<AudioSource>() ?? Object.Add<AudioSource>(s => (s.Clip, s.Loops) = (Sounds.MenuMusic, true));
        _music.Volume = 0;
    }

    protected override void OnUpdate()
    {
        if (_isFadeIn)
        {
            _music.Volume += Time.Delta * fadeInSpeed;
            if (_music.Volume < targetVolume) return;
            _music.Volume = targetVolume;
            _isFadeIn = false;
        }
        else if (_isFadeOut)
        {
            _music.Volume -= Time.Delta * fadeOutSpeed;
            if (_music.Volume > 0) return;
            _music.Stop();
            _music.Volume = 0;
            _isFadeOut = false;
        }
    }
}
