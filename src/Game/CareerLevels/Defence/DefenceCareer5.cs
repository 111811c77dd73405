namespace Strikora.CareerLevels;

/// <summary>The user must stop two attackers with standing or sliding tackles.</summary>
public sealed class DefenceCareer5 : StopThePair
{
    protected override LevelButtons Buttons => LevelButtons.Shoot | LevelButtons.Special;
}
