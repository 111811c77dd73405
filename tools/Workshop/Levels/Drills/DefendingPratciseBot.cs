using System.Collections;

namespace Strikora.Workshop;

/// <summary>Goes for the ball with whichever defender is nearer to it.</summary>
sealed class DefendingPratciseBot : Bot<DefendingPratcise>
{
    protected override IEnumerable Play()
    {
        var ball = ExpectedPosition(Ball.Transform, 1);
        if (Level.Players.Any(mate => Distance(mate.Position, ball) < Distance(Me.Position, ball) - 6))
        {
            yield return Tap("Pass");
        }
        yield return WinBall();
    }
}
