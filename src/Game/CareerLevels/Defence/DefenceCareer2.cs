namespace Strikora.CareerLevels;

/// <summary>Two against two, defending with standing tackles.</summary>
public sealed class DefenceCareer2 : StopThePair
{
    protected override LevelButtons Buttons => LevelButtons.Shoot;
}
