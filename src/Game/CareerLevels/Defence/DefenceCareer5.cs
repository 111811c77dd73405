namespace Strikora.CareerLevels;

/// <summary>Two against two, defending with standing and sliding tackles.</summary>
public sealed class DefenceCareer5 : StopThePair
{
    protected override LevelButtons Buttons => LevelButtons.Shoot | LevelButtons.Special;
}
