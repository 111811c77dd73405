namespace Strikora.Control;

/// <summary>
/// Sets how fast and how precisely computer players act in a match between equal teams. <see cref="TeamAdvantage"/> adjusts
/// these values for stronger and weaker teams, and <see cref="AISettings"/> governs decisions. Among computers (`stage
/// matches --figures`), a match has about 1.1 goals, 5.9 shots, 57 passes and 1.7 tackles.
/// </summary>
/// <remarks>
/// Any change to how men run, kick, tackle or keep goal may make strong clubs weak, or end all throw-ins. `stage football`
/// notices; what strong goalkeepers save is then the first thing to adjust: `StrongKeeperBonus` in their controller.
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
        // Without this, nobody would have the ball long enough to be tackled.
        rules.ControlTime = .3f;
        // Without this, the ball would never rest at anybody's feet.
        rules.Patience = .8f;
        // Without this, a player would lose the ball the moment it arrives, and win it back in the next.
        rules.FirstTouch = .8f;
        // Without this, a player who dances on the ball would get past every defender, and dribbling would beat
        // passing.
        rules.TackleTime = .25f;
        // If they skipped over slides more often, a well-timed one would seldom win the ball.
        rules.SkipsSlides = .2f;
        // Without this, hardly a shot would miss, and no ball would go behind for a corner.
        rules.AimError = 11;
        // Without this, a beginner would concede a goal with every shot by an opponent.
        rules.WeakestAimError = 40;
        rules.PowerError = .2f;
        // Without this, nearly every goal would be a long ball that is met in flight.
        rules.VolleyRange = 20;
        // Goalkeepers hold shots from far away, so only those from close range rebound. Without this, shooting from
        // afar and following up would beat passing.
        rules.KeeperHolds = 44;
    }

    /// <summary>
    /// Adjusts the values to matches in which all players run twice as fast. There, a runner is out of reach at once,
    /// and more passes are intercepted.
    /// </summary>
    public static void AdjustToDoubleSpeed(AI ai, GameSettings rules)
    {
        rules.TackleTime /= 4;
        rules.ControlTime /= 2;
        rules.Patience /= 2;
        rules.FirstTouch /= 2;
        ai.ChasingPlayers++;
        ai.DefaultSettings = ai.DefaultSettings with
        {
            InterceptionCost = 3 * ai.DefaultSettings.InterceptionCost,
            InterceptionCostNearGoal = 3 * ai.DefaultSettings.InterceptionCostNearGoal,
        };
    }
}
