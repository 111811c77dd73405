namespace Strikora.CareerLevels;

/// <summary>The user must stop a dribbler with a sliding tackle.</summary>
public sealed class DefenceCareer3 : StopTheDribbler
{
    protected override LevelButtons TackleButtons => LevelButtons.Special;
}
