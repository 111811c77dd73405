namespace Strikora.CareerLevels;

/// <summary>The player does a trick in the zone, then carries the ball to the finish.</summary>
public sealed class TrickCareer1 : TrickCourse
{
    protected override bool IsPerformingTask => Player.Controller.IsSpecialMove;
}
