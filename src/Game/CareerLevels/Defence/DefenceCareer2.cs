namespace Strikora.CareerLevels;

/// <summary>Two against two, with standing tackles.</summary>
public sealed class DefenceCareer2 : StopThePair
{
    protected override LevelButtons Buttons => LevelButtons.Shoot;
}
