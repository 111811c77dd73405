namespace Strikora.CareerLevels;

/// <summary>Two against two, defending with sliding tackles.</summary>
public sealed class DefenceCareer4 : StopThePair
{
    protected override LevelButtons Buttons => LevelButtons.Special;
}
