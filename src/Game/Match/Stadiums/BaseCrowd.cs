using Engine.Drawing;

namespace Strikora.Match;

/// <summary>What every crowd has: its voice, and the smoke, confetti and flashes between the spectators.</summary>
public abstract class BaseCrowd : Component
{
    public Particles[]? smokeParticles, konfetyParticles, flashParticles;

    bool _particlesPlaying, _awake, _start, _soundsOn, _wasPaused;

    public bool SoundPaused => _wasPaused;

    protected override void OnWake()
    {
        if (_awake) return;
        _awake = true;
    }

    protected override void OnStart()
    {
        if (_start) return;
        _start = true;
    }

    public virtual void ToggleSounds(bool on)
    {
        if (on == _soundsOn) return;
        (_soundsOn, _wasPaused) = (on, false);
    }

    public virtual void PauseSounds(bool pause)
    {
        if (!_soundsOn) return;
        _wasPaused = pause;
    }

    public virtual void Show() { }
    public virtual void Hide() { }

    public void SetupParticles(Colour leftSmokeColor, Colour rightSmokeColor)
    {
        foreach (var p in smokeParticles ?? []) p.Setup(leftSmokeColor, rightSmokeColor);
        foreach (var p in konfetyParticles ?? []) p.Setup(leftSmokeColor, rightSmokeColor);
        foreach (var p in flashParticles ?? []) p.Setup();
    }

    public void PlayParticles(bool smoke, bool konfety, bool flash)
    {
        if (smoke) foreach (var p in smokeParticles ?? []) p.Play();
        if (konfety) foreach (var p in konfetyParticles ?? []) p.Play();
        if (flash) foreach (var p in flashParticles ?? []) p.Play();
        if (smoke || konfety || flash) _particlesPlaying = true;
    }

    public void StopParticles(bool smoke, bool konfety, bool flash)
    {
        if (!_particlesPlaying) return;
        if (smoke) foreach (var p in smokeParticles ?? []) p.Stop();
        if (konfety) foreach (var p in konfetyParticles ?? []) p.Stop();
        if (flash) foreach (var p in flashParticles ?? []) p.Stop();
        if (smoke || konfety || flash) _particlesPlaying = false;
    }
}
