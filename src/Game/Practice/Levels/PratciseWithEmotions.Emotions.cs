using Engine.Drawing;

namespace Strikora.Practice;

// The figures' cheering and despair, and the sparks after a success.
partial class PratciseWithEmotions
{
    const float SparkGravity = 2;

    /// <summary>
    /// Positions at which sparks rise after a success. If there are none, sparks rise around the user's figure.
    /// </summary>
    public Transform[] sparks = [];
    public bool playerEmotions = true;
    public bool enemyEmotions = true;

    ParticleSystem[] _particles = [];

    public override void StartEmocie(bool winner)
    {
        foreach (var figure in playerEmotions ? _player : [])
        {
            CheerOrDespair(figure, winner);
        }
        foreach (var figure in enemyEmotions ? _enemyPlayer : [])
        {
            CheerOrDespair(figure, !winner);
        }
        if (winner)
        {
            PlaySparks();
        }
    }

    public override void StopEmocie()
    {
        foreach (var figure in _player.Concat(_enemyPlayer))
        {
            figure.Controller.Celebrate(isCelebrating: false, run: false, 0);
            figure.Controller.Cry(isCrying: false, rootMotion: false, 0);
        }
        foreach (var system in _particles)
        {
            system.Stop();
            system.Clear();
        }
    }

    public override void ResetSprint()
    {
        foreach (var figure in _player)
        {
            figure.Controller.ResetSprintStamina();
        }
    }

    void InitParticles()
    {
        Transform[] points = sparks.Length > 0 ? sparks : [Transform];
        _particles = [.. points.Select(point => _pratcise.CelebrationParticlesPrefab.Create<ParticleSystem>(point))];
    }

    void PlaySparks()
    {
        foreach (var system in _particles)
        {
            if (sparks.Length == 0 && _pratcise.ControlledPlayer is { } figure)
            {
                system.Transform.Position = figure.Position;
            }
            system.GravityFactor = SparkGravity;
            system.Play();
        }
    }

    static void CheerOrDespair(SoccerPlayer figure, bool isHappy)
    {
        if (isHappy)
        {
            figure.Controller.Celebrate(isCelebrating: true, run: false, 0);
        }
        else
        {
            figure.Controller.Cry(isCrying: true, rootMotion: false, 0);
        }
    }
}
