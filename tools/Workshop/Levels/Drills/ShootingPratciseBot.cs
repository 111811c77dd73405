using System.Collections;

namespace Strikora.Workshop;

/// <summary>
/// Lines up with the lit half of the goal and shoots straight ahead, since keys allow only eight directions.
/// </summary>
sealed class ShootingPratciseBot : Bot<ShootingPratcise>
{
    protected override IEnumerable Play()
    {
        var lit = Level.leftSide.Object.IsActive ? Level.leftSide : Level.rightSide;
        yield return RunTo(Ball.Position);
        yield return RunTo(lit.Position.Flat() with { X = Level.shootCheckpoint.Position.X - 8 });
        Run(Vector3.UnitX);
        yield return Pause(Skill.ReactionSeconds);
        yield return Kick("Shoot", .45f);
        ReleaseStick();
        yield return WaitUntil(() => false);
    }
}
