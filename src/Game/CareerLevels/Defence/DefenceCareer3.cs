namespace Strikora.CareerLevels;

/// <summary>Stop a dribbler with a slide.</summary>
public sealed class DefenceCareer3 : StopTheDribbler
{
    protected override LevelButtons Buttons => LevelButtons.Special;
}
