using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

sealed class StopThePairBot : Bot<StopThePair>
{
    const float TackleDistance = 7;

    protected override IEnumerable Play() => Level is DefenceCareer4 ? SlideForBall() : InterceptBall();

    /// <summary>Runs for a moment towards the point where the player can intercept the ball.</summary>
    IEnumerable InterceptBall()
    {
        float seconds = 0;
        for (int guess = 0; guess < 8; guess++)
        {
            seconds = Distance(Me.Position, ExpectedPosition(Ball.Transform, seconds)) / PitchDimensions.RunningSpeed;
        }
        Hold("Shoot", seconds < TackleDistance / PitchDimensions.RunningSpeed || !Ball.HasOwner);
        Run(ExpectedPosition(Ball.Transform, seconds) - Me.Position);
        yield return Pause(Skill.ReactionSeconds / 3);
    }
}
