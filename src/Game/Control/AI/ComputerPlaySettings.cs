namespace Strikora.Control;

/// <summary>
/// Sets how fast and how precisely computer players act in a match between equal teams. <see cref="TeamAdvantage"/> adjusts
/// these values for other matches. `stage matches --figures --set NAME=VALUE` shows what another value changes.
/// </summary>
/// <remarks>
/// Changes to how players run, kick, tackle or keep goal also change the results of matches. `stage football` checks these.
/// If strong clubs have become weak, adjust `StrongKeeperBonus` first.
/// </remarks>
public static class ComputerPlaySettings
{
    public static void Set(AI ai)
    {
        ai.UseSkipUpdateBall = true;
        ai.DefaultSettings = new() { UseMovementBoundaryRegions = true };
    }

    public static void Set(GameSettings rules)
    {
        // If players could pass at once, nobody would have the ball long enough to be tackled.
        rules.SecondsToControlBall = .3f;
        // If players always passed at once, the ball would never rest at anybody's feet.
        rules.MaxSecondsBeforePass = .8f;
        // If the new owner of the ball could be tackled at once, he would lose it the moment it arrives.
        rules.SecondsBeforeFirstTackle = .8f;
        // If defenders took longer to tackle, an opponent who keeps turning with the ball would get past them.
        rules.MaxSecondsBeforeTackle = .34f;
        // If players jumped over more slides, a well-timed slide would seldom win the ball.
        rules.SlideSkipProbability = .2f;
        // If players aimed better, hardly a shot would miss, and no ball would go behind for a corner.
        rules.AimErrorDegrees = 11;
        // If the weakest team aimed better, a beginner would concede a goal with every shot.
        rules.WeakestTeamAimErrorDegrees = 40;
        rules.ShotPowerError = .2f;
        // If players shot from farther away without controlling the ball first, nearly every goal would be a long ball met
        // in flight.
        rules.MaxFirstTimeShotDistance = 20;
        // Only shots from close range are too fast to hold. If goalkeepers dropped long shots, too, shooting from afar and
        // scoring from the rebound would beat passing.
        rules.MaxBallSpeedToHold = 44;
    }

    /// <summary>
    /// Adjusts the values to matches in which all players run twice as fast. There, a runner is out of reach at once,
    /// and more passes are intercepted.
    /// </summary>
    public static void AdjustToDoubleSpeed(AI ai, GameSettings rules)
    {
        rules.MaxSecondsBeforeTackle /= 4;
        rules.SecondsToControlBall /= 2;
        rules.MaxSecondsBeforePass /= 2;
        rules.SecondsBeforeFirstTackle /= 2;
        ai.ChasingPlayers++;
        ai.DefaultSettings = ai.DefaultSettings with
        {
            InterceptionCost = 3 * ai.DefaultSettings.InterceptionCost,
            InterceptionCostNearGoal = 3 * ai.DefaultSettings.InterceptionCostNearGoal,
        };
    }
}
