namespace Strikora.CareerLevels;

/// <summary>The user must stop two attackers with sliding tackles.</summary>
public sealed class DefenceCareer4 : StopThePair
{
    protected override LevelButtons TackleButtons => LevelButtons.Special;
}
