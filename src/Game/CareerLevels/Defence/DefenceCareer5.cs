namespace Strikora.CareerLevels;

/// <summary>Two against two, with standing tackles and slides.</summary>
public sealed class DefenceCareer5 : StopThePair
{
    protected override LevelButtons Buttons => LevelButtons.Shoot | LevelButtons.Special;
}
