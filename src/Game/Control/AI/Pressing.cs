namespace Strikora.Control;

/// <summary>
/// Decides who of a team goes for the ball: the nearest player, and more of them the longer an opponent keeps it.
/// Without this, all players whose areas contain the ball would crowd around it.
/// </summary>
sealed class Pressing(IMatchView game, AIController[] players, AI settings)
{
    /// <summary>
    /// Distance in units from their own goal line within which defenders stay in their areas. Without this, a run to
    /// the corner flag would leave the centre empty for a cross.
    /// </summary>
    const float KeepShapeDistance = 70;

    /// <summary>Seconds after which an opponent who still has the ball has beaten his marker.</summary>
    const float LongPossessionSeconds = 1.2f;

    /// <summary>
    /// Seconds with the ball after which another defender goes for an opponent, and again after each such time.
    /// </summary>
    const float SecondsPerExtraPlayer = 3;

    /// <summary>
    /// Distance in units by which a team-mate may be nearer to the ball than the user's player and still leave it to
    /// him.
    /// </summary>
    const float UserHeadStart = 4;

    /// <summary>
    /// Decides whether a player leaves the ball to others: if a team-mate has it or awaits it, or if enough nearer
    /// team-mates go for it. Those who have just been knocked over don't count.
    /// </summary>
    public void DecideWhetherToChase(AIController player)
    {
        IPlayerView me = player.ParentPlayer;
        IPlayerView? carrier = game.Ball.Owner;
        player.ChasesCarrier = false;
        player.LeavesBallToOthers = false;
        if (me.HasBall || me.IsPasee)
        {
            return;
        }
        if (carrier?.Team == me.Team)
        {
            player.LeavesBallToOthers = true;
            return;
        }
        Vector3 play = TeamTactics.PredictPlayPosition(game.Ball);
        float mine = Vector3.Distance(me.Position, play);
        float fromOwnGoal = PitchDimensions.HalfLength + play.X * me.Team.FieldSide.Forward();
        int wanted = CountWantedPlayers(me.Team);
        bool isLongRun = carrier?.TimeWithBall > LongPossessionSeconds;
        int hunters = isLongRun && fromOwnGoal > KeepShapeDistance ? wanted : 0;
        foreach (var other in players)
        {
            IPlayerView mate = other.ParentPlayer;
            if (other == player || mate.IsGoalkeeper || mate.IsTackled)
            {
                continue;
            }
            if (mate.IsPasee && carrier == null && !game.Ball.CanBeFocused)
            {
                player.LeavesBallToOthers = true;
                return;
            }
            bool isSteered = mate.IsPlayerControlled;
            bool goes = isSteered
                ? !isLongRun && IsRunningTo(mate, play) && (carrier == null || IsGoalSide(mate, carrier))
                : mate.IsPasee || other.GoesForBall;
            bool isNearer = Vector3.Distance(mate.Position, play) < mine + (isSteered && goes ? UserHeadStart : 0);
            bool isFirst = goes && isNearer;
            wanted -= isFirst ? 1 : 0;
            hunters -= isFirst || (!isSteered && (goes || isNearer)) ? 1 : 0;
        }
        player.LeavesBallToOthers = wanted <= 0;
        player.ChasesCarrier = hunters > 0;
    }

    /// <summary>
    /// Whether the user's player runs towards a position. Nobody relies on him while he stands and watches.
    /// </summary>
    static bool IsRunningTo(IPlayerView user, Vector3 place)
    {
        const float straight = .5f;
        return user.IsMoving && user.Faces(place) > straight;
    }

    /// <summary>
    /// Whether a defender is nearer to his own goal than the opponent with the ball. From behind, he couldn't stop that
    /// opponent.
    /// </summary>
    static bool IsGoalSide(IPlayerView defender, IPlayerView carrier) =>
        (defender.Position.X - carrier.Position.X) * defender.Team.FieldSide.Forward() < 0;

    /// <summary>Returns how many players of the team should go for the ball now.</summary>
    int CountWantedPlayers(ITeamView team)
    {
        // Weaker sides press less. If stronger ones pressed more, the weakest could hardly win.
        int wanted = Math.Max(1, settings.ChasingPlayers + (int)MathF.Round(MathF.Min(0, team.Advantage.Defence)));
        float timeWithBall = game.Ball.Owner?.TimeWithBall ?? 0;
        return wanted + (team.NeedsGoal ? 1 : 0) + (int)(timeWithBall / SecondsPerExtraPlayer);
    }
}
