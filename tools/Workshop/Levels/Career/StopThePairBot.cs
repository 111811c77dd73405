using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

sealed class StopThePairBot : Bot<StopThePair>
{
    const float TackleFrom = 7;

    protected override IEnumerable Play() => Level is DefenceCareer4 ? SlideForBall() : CutOff();

    /// <summary>Runs for a moment towards the point where the player can intercept the ball.</summary>
    IEnumerable CutOff()
    {
        float seconds = 0;
        for (int guess = 0; guess < 8; guess++)
        {
            seconds = Distance(Me.Position, Expected(Ball.Transform, seconds)) / Sheet.RunningPace;
        }
        Hold("Shoot", seconds < TackleFrom / Sheet.RunningPace || !Ball.HasOwner);
        Run(Expected(Ball.Transform, seconds) - Me.Position);
        yield return Pause(Skill.Reaction / 3);
    }
}
