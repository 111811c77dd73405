using System.Collections;

namespace Strikora.Workshop;

sealed class DribblingPratciseBot : Bot<DribblingPratcise>
{
    protected override IEnumerable Play()
    {
        foreach (var zone in Level.checkpoints)
        {
            float entrance = zone.Position.X - zone.box.Size.X / 2;
            yield return RunTo(new(entrance + 2, 0, 0));
            Run(Vector3.UnitX);
            yield return Pause(Skill.ReactionSeconds + RandomError(Skill.ReleaseErrorSeconds));
            yield return zone.IntData == DribblingPratcise.SprintZoneCode ? HoldFor("Special", 1) : Tap("Special");
            yield return WaitUntil(() => !Me.Controller.IsSpecialMove);
        }
    }
}
