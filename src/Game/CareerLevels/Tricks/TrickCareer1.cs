namespace Strikora.CareerLevels;

/// <summary>Show a trick in the zone, then carry the ball to the finish.</summary>
public sealed class TrickCareer1 : TrickCourse
{
    protected override bool PerformsTask => Player.Controller.IsSpecialMove;
}
