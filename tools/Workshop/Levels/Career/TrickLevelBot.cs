using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

/// <summary>Does the trick that the level asks for in its zone, and then runs to the finish or shoots.</summary>
sealed class TrickLevelBot : Bot<TrickLevel>
{
    protected override IEnumerable Play()
    {
        var zone = Level.checkpoints[0];
        yield return RunTo(zone.Position - Vector3.UnitX * (zone.box.Size.X / 2 - 1));
        Run(Vector3.UnitX);
        yield return Pause(Skill.ReactionSeconds + RandomError(Skill.ReleaseErrorSeconds));
        yield return Level is TrickCareer2 or TrickCareer3 ? HoldFor("Special", 1.2f) : Tap("Special");
        yield return WaitUntil(() => !Me.Controller.IsSpecialMove);
        if (Level is TrickCourse)
        {
            yield return RunTo(Level.checkpoints[^1].Position);
            yield break;
        }
        yield return RunTo(new(Level is TrickCareer3 ? 65 : 80, 0, 0), maxDistance: 3);
        Run(Vector3.UnitX);
        yield return Pause(Skill.ReactionSeconds);
        yield return Kick("Shoot", .5f);
        ReleaseStick();
        yield return WaitUntil(() => false);
    }
}
