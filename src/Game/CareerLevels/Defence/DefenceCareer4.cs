namespace Strikora.CareerLevels;

/// <summary>Two against two, with slides.</summary>
public sealed class DefenceCareer4 : StopThePair
{
    protected override LevelButtons Buttons => LevelButtons.Special;
}
