using System.Collections;

namespace Strikora.Workshop;

sealed class PassPratciseBot : Bot<PassPratcise>
{
    protected override IEnumerable Play()
    {
        yield return WaitUntil(
            () => Me.HasBall && !Level.Players.Any(figure => figure.Controller.IsMoving),
            maxSeconds: 3
        );
        var mate = Level.Players.Where(figure => figure != Me).ElementAt(GameRandom.Range(0, Level.Players.Count - 1));
        Run(mate.Position - Me.Position);
        yield return Pause(.1f);
        yield return Kick("Pass", .2f);
        ReleaseStick();
        yield return Pause(6);
    }
}
