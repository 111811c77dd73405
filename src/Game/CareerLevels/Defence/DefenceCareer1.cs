namespace Strikora.CareerLevels;

/// <summary>Stop a dribbler with a standing tackle.</summary>
public sealed class DefenceCareer1 : StopTheDribbler
{
    protected override LevelButtons Buttons => LevelButtons.Shoot;

    public override void Restart(bool first)
    {
        base.Restart(first);

        // Handing the attacker the ball has switched his marker on.
        _pratcise.EnemyPlayerSelector.Show(false);
    }

    protected override void AttemptEnded(bool success)
    {
        base.AttemptEnded(success);
        StopFigures(_enemyPlayer);
    }
}
