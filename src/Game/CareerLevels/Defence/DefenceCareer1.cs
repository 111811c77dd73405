namespace Strikora.CareerLevels;

/// <summary>The user must stop a dribbler with a standing tackle.</summary>
public sealed class DefenceCareer1 : StopTheDribbler
{
    protected override LevelButtons TackleButtons => LevelButtons.Shoot;
}
