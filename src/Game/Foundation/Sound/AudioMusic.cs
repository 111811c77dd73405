using Engine.Sound;

namespace Strikora.Foundation;

/// <summary>Background music that fades in and out.</summary>
public sealed class AudioMusic : Component
{
    public float targetVolume = 1;

    // Change of volume per second.
    public float fadeInSpeed = 1;
    public float fadeOutSpeed = 1;

    AudioSource _music = null!;
    bool _isFadeIn;
    bool _isFadeOut;

    public bool IsFading => _isFadeIn || _isFadeOut;

    public void FadeIn()
    {
        if (!_music.IsPlaying)
        {
            _music.Play();
        }
        _isFadeOut = false;
        _isFadeIn = true;
    }

    public void FadeOut()
    {
        if (_music.IsPlaying)
        {
            _isFadeOut = true;
        }
    }

    protected override void OnWake()
    {
        _music = Get<AudioSource>() ?? Object.Add(new AudioSource { Clip = Sounds.MenuMusic, Loops = true });
        _music.Volume = 0;
    }

    /// <summary>Releases the music, the largest object in memory. Matches don't need it.</summary>
    protected override void OnDestroyed() => _music.Clip?.Release();

    protected override void OnUpdate()
    {
        if (_isFadeIn)
        {
            _music.Volume += Time.Delta * fadeInSpeed;
            if (_music.Volume < targetVolume)
            {
                return;
            }
            _music.Volume = targetVolume;
            _isFadeIn = false;
        }
        else if (_isFadeOut)
        {
            _music.Volume -= Time.Delta * fadeOutSpeed;
            if (_music.Volume > 0)
            {
                return;
            }
            _music.Stop();
            _music.Volume = 0;
            _isFadeOut = false;
        }
    }
}
