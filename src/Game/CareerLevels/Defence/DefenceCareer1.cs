namespace Strikora.CareerLevels;

/// <summary>Stop a dribbler with a standing tackle.</summary>
public sealed class DefenceCareer1 : StopTheDribbler
{
    protected override LevelButtons Buttons => LevelButtons.Shoot;

    protected override void AttemptEnded(bool success)
    {
        base.AttemptEnded(success);
        StopFigures(_enemyPlayer);
    }
}
