namespace Strikora.CareerLevels;

/// <summary>The user must stop two attackers with standing tackles.</summary>
public sealed class DefenceCareer2 : StopThePair
{
    protected override LevelButtons TackleButtons => LevelButtons.Shoot;
}
