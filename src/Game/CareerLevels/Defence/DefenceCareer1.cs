namespace Strikora.CareerLevels;

/// <summary>Stop a dribbler with a standing tackle.</summary>
public sealed class DefenceCareer1 : StopTheDribbler
{
    protected override LevelButtons Buttons => LevelButtons.Shoot;
}
