namespace Strikora.CareerLevels;

/// <summary>The user must stop two attackers with standing or sliding tackles.</summary>
public sealed class DefenceCareer5 : StopThePair
{
    protected override LevelButtons TackleButtons => LevelButtons.Shoot | LevelButtons.Special;
}
