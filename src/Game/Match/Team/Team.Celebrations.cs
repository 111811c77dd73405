namespace Strikora.Match;

// Celebrations and disappointment after a goal, at the end of a match and with a trophy.
partial class Team
{
    /// <summary>
    /// Distance in units between the trophy and the point at which the winners look, so that the camera sees their
    /// faces.
    /// </summary>
    const float TrophyToLookTargetDistance = 12;

    const float CelebrationRunDistance = 14;

    // Distances in units within which other players are moved aside, so that they don't disturb the picture of a scorer who
    // celebrates.
    const float CameraToScorerDistance = 20;
    const float MinMateDistanceBehindScorer = 8;
    const float MinOpponentDistanceBehindScorer = 22;
    const float MaxClearedDistanceBehindScorer = 45;
    const float MinDistanceBesideScorer = 4.5f;
    const float ExtraSideDistancePerUnitBehind = .14f;

    /// <summary>Positions of the team-mates who join a scorer: units behind him, and units to his right.</summary>
    static readonly Vector2[] positionsAroundScorer = [new(9, -7), new(11, 7.5f), new(16, -11.5f)];

    /// <summary>
    /// Positions round the player who has won a shoot-out, for his team-mates and for the losers: units behind him, and
    /// units to his right.
    /// </summary>
    static readonly Vector2[] positionsAroundShootoutWinner =
    [
        new(1, -4),
        new(1.5f, 4),
        new(4, -2.5f),
        new(4.5f, 2.5f),
        new(4, -7),
        new(3.5f, 7.5f),
        new(8, -5),
        new(8, 5.5f),
        new(9, 0),
        new(9, -10),
    ];
    static readonly Vector2[] loserPositions =
    [
        new(30, -13),
        new(33, -8),
        new(31, 12),
        new(36, 16),
        new(40, -17),
        new(42, 9),
        new(46, -4),
        new(44, 22),
        new(50, -24),
        new(52, 14),
        new(55, 2),
    ];

    /// <summary>Preferences key of the last scorer's celebration, so that the next scorer shows another one.</summary>
    const string LastCelebrationKey = "lastCelebration";

    // Radius in units of the circle in which the winners meet after the whistle, and max distance from which they run there.
    const float WinnersMeetingRadius = 4;
    const float MaxDistanceToWinnersMeeting = 40;

    /// <summary>Distance in units that losers keep from the winners' meeting point.</summary>
    const float MinDistanceToWinners = 9;

    /// <summary>Radius in units of the circle in which the losers gather.</summary>
    const float LosersCircleRadius = 5;

    int scorerCelebrationIndex;

    /// <summary>Gathers the losers in one place at the end of the match.</summary>
    public void SeciHet()
    {
        if (Stadium.Instance is not { } stadium)
        {
            return;
        }
        var meeting = stadium.PlayerPenaltyPoint(FieldSide).Position;
        foreach (var player in Players)
        {
            if (player is null)
            {
                continue;
            }
            var offset = GameRandom.Presentation.PointInUnitCircle * LosersCircleRadius;
            player.SetPosition(meeting + new Vector3(offset.X, 0, offset.Y), useDefaultY: false);
        }
    }

    /// <summary>Places the winners around the trophy, and returns the player who holds it.</summary>
    public SoccerPlayer? TrophyCelebration(int captainId)
    {
        if (Stadium.Instance?.TrophyPositions is not { positions: { Length: > 0 } positions })
        {
            return null;
        }
        var trophy = positions[0].Position;
        SoccerPlayer? holder = null;
        int index = 1;
        foreach (var player in Players)
        {
            if (player is null)
            {
                continue;
            }
            if (holder is null && (captainId == 0 || player.ID == captainId))
            {
                holder = player;
                holder.GiveBall(null); // a goalkeeper may still hold the last penalty
                holder.SetPosition(trophy, useDefaultY: true);
            }
            else if (index < positions.Length)
            {
                player.SetPosition(positions[index++].Position, useDefaultY: true);
                player.Controller.LookAt(trophy - Vector3.UnitZ * TrophyToLookTargetDistance);
                player.Controller.Celebrate(isCelebrating: true, run: false, GameRandom.Presentation.Value);
            }
        }
        holder?.Controller.Celebrate(isCelebrating: false, run: false, 0); // stops cheering, since this player needs his hands for the trophy
        holder?.Controller.HoldTrophy(true);
        return holder;
    }

    public void Celebrate(bool c) => Celebrate(c, null);

    public void Celebrate(bool c, SoccerPlayer? exceptFor)
    {
        foreach (var (slot, player) in Players.Index())
        {
            if (player is not null && (exceptFor is null || player != exceptFor))
            {
                player.Controller.Celebrate(c, run: false, JumpStartFraction(slot));
            }
        }
    }

    /// <summary>
    /// Number of the celebration after a run to team-mates. The knee slide is left out, since it belongs to scorers.
    /// </summary>
    static int CelebrationIndexAfterRun(int slot) => 1 + slot % (FootballerStateMachine.ScorerCelebrationCount - 1);

    /// <summary>
    /// Fraction (0 to 1) of the cheering animation at which a player starts, so that not all players jump at the same time.
    /// </summary>
    static float JumpStartFraction(int slot) => slot * .37f % 1;

    /// <summary>
    /// Lets the winners react to the final whistle: they run to a team-mate near the ball, or cheer where they are if that
    /// is too far. Returns the position where they meet.
    /// </summary>
    public Vector3 ReactToVictory(Vector3 ballPosition)
    {
        var host = Players.OfType<SoccerPlayer>().Where(player => !player.IsGoalkeeper).MinBy(WayToJoy);
        var meeting = host?.Position ?? ballPosition;
        foreach (var (slot, player) in Players.Index())
        {
            if (player is null)
            {
                continue;
            }
            player.Stop(force: false);
            var fromMeeting = (player.Position - meeting).Flat();
            if (player.IsGoalkeeper || fromMeeting.Length() is < WinnersMeetingRadius or > MaxDistanceToWinnersMeeting)
            {
                player.Controller.Celebrate(isCelebrating: true, run: false, JumpStartFraction(slot));
            }
            else
            {
                player.Controller.CelebrateRun(
                    meeting + fromMeeting.Normalised() * WinnersMeetingRadius,
                    CelebrationIndexAfterRun(slot)
                );
            }
        }
        return meeting;

        // The winners meet at the player with the lowest value: near the ball, but not next to an opponent.
        float WayToJoy(SoccerPlayer player) =>
            Vector3.Distance(player.Position, ballPosition)
            + 2 * MathF.Max(0, MinDistanceToWinners - DistanceToOpponents(player.Position));
    }

    /// <summary>
    /// Lets the losers react to the final whistle. Two of three hold their heads or sink down where they are, and the
    /// others walk on.
    /// </summary>
    /// <param name="winnersPosition">Position where the winners meet. Losers walk away from there.</param>
    public void ReactToDefeat(Vector3 winnersPosition)
    {
        foreach (var (slot, player) in Players.Index())
        {
            if (player is null)
            {
                continue;
            }
            var away = (player.Position - winnersPosition).Flat();
            if (away.Length() < MinDistanceToWinners)
            {
                player.Controller.MovePlayerOnPath(
                    [winnersPosition + away.Normalised() * 2 * MinDistanceToWinners],
                    false
                );
            }
            else if (slot % 3 != 1)
            {
                player.Stop(force: false);
                player.Controller.Cry(isCrying: true, rootMotion: true, 0);
            }
        }
    }

    /// <summary>
    /// Lets the players react to a draw. Half of them catch their breath, a quarter hold their heads or sink down, and
    /// the others walk on.
    /// </summary>
    /// <param name="shootoutFollows">
    /// Whether a shoot-out follows. The players then stretch their legs instead of holding their heads.
    /// </param>
    public void ReactToDraw(bool shootoutFollows)
    {
        foreach (var (slot, player) in Players.Index())
        {
            if (player is null or { IsGoalkeeper: true } || slot % 4 == 1)
            {
                continue;
            }
            player.Stop(force: false);
            if (slot % 4 != 0)
            {
                player.Controller.RestHandsOnHips();
            }
            else if (shootoutFollows)
            {
                player.Controller.Stretch(true);
            }
            else
            {
                player.Controller.Cry(isCrying: true, rootMotion: true, 0);
            }
        }
    }

    /// <summary>After a goal: the scorer runs to a point, the others cheer where they are.</summary>
    public void Celebrate(bool c, Vector3? celebrationPoint, SoccerPlayer? scorer)
    {
        Celebrate(c, scorer);
        if (celebrationPoint is not { } point || scorer is null)
        {
            return;
        }
        scorerCelebrationIndex =
            (Preferences.GetInt(LastCelebrationKey, -1) + 1) % FootballerStateMachine.ScorerCelebrationCount;
        Preferences.SetInt(LastCelebrationKey, scorerCelebrationIndex);
        RunToCelebrate(scorer, point);
    }

    /// <summary>
    /// Puts the scorer near the spot of his celebration, so that he runs into the picture. Happens while a wipe hides the
    /// screen.
    /// </summary>
    public void PlaceScorerForRun(SoccerPlayer scorer, Transform spot)
    {
        scorer.Controller.Celebrate(isCelebrating: false, run: false, 0);
        scorer.SetPosition(spot.Position - spot.Forward * CelebrationRunDistance, useDefaultY: true);
        RunToCelebrate(scorer, spot.Position);
    }

    /// <summary>Puts the nearest team-mates next to the scorer. Happens while a wipe hides the screen.</summary>
    public void PlaceMatesBesideScorer(SoccerPlayer scorer, Transform spot)
    {
        var mates = Players
            .OfType<SoccerPlayer>()
            .Where(player => player != scorer && !player.IsGoalkeeper)
            .OrderBy(player => Vector3.Distance(player.Position, spot.Position));
        foreach (var (mate, place) in mates.Zip(positionsAroundScorer))
        {
            mate.SetPosition(PositionBehind(spot, place), useDefaultY: true);
            mate.Controller.LookAt(spot.Position);
        }
    }

    static Vector3 PositionBehind(Transform spot, Vector2 offset) =>
        spot.Position - offset.X * spot.Forward + offset.Y * spot.Right;

    /// <summary>
    /// Moves players aside who would hide the scorer or stand right behind his head. Happens while a wipe hides the
    /// screen.
    /// </summary>
    public void ClearViewOfScorer(SoccerPlayer scorer, Transform spot)
    {
        float minBehind = scorer.ParentTeam == this ? MinMateDistanceBehindScorer : MinOpponentDistanceBehindScorer;
        foreach (var player in Players)
        {
            if (player is null || player == scorer)
            {
                continue;
            }
            var fromSpot = player.Position - spot.Position;
            float behind = -Vector3.Dot(fromSpot, spot.Forward);
            float beside = Vector3.Dot(fromSpot, spot.Right);
            if (behind > MaxClearedDistanceBehindScorer || MathF.Abs(beside) > CameraToScorerDistance + behind)
            {
                continue;
            }
            if (behind < minBehind)
            {
                behind = 2 * minBehind - behind;
            }
            float minBeside = MinDistanceBesideScorer + ExtraSideDistancePerUnitBehind * behind;
            if (MathF.Abs(beside) < minBeside)
            {
                beside = beside < 0 ? -minBeside : minBeside;
            }
            player.SetPosition(spot.Position - behind * spot.Forward + beside * spot.Right, useDefaultY: true);
        }
    }

    /// <summary>
    /// Puts the player who has won a shoot-out in front of the camera, and lets his team-mates run up to him. Happens
    /// while a wipe hides the screen.
    /// </summary>
    public void GatherAroundShootoutWinner(SoccerPlayer? winner, Transform spot)
    {
        int index = 0;
        foreach (var player in Players)
        {
            if (player is null or { IsDummy: true })
            {
                continue;
            }
            player.StopAll(force: true);
            player.Controller.Celebrate(isCelebrating: false, run: false, 0);
            if (player == winner)
            {
                player.SetPosition(spot.Position, useDefaultY: true);
                player.Controller.LookAt(spot.Position + spot.Forward);
                player.Controller.Celebrate(isCelebrating: true, run: false, 0);
                continue;
            }
            var target = PositionBehind(spot, positionsAroundShootoutWinner[index]);
            index = (index + 1) % positionsAroundShootoutWinner.Length;
            // The goalkeeper doesn't run to the winner, since he is already close by during penalties.
            bool runs = !player.IsGoalkeeper;
            player.SetPosition(runs ? target - CelebrationRunDistance * spot.Forward : target, useDefaultY: true);
            player.Controller.LookAt(target + spot.Forward);
            if (runs)
            {
                player.Controller.CelebrateRun(target, CelebrationIndexAfterRun(index));
            }
            else
            {
                player.Controller.Celebrate(isCelebrating: true, run: false, JumpStartFraction(index));
            }
        }
    }

    /// <summary>
    /// Lets the losers of a shoot-out sink down far behind the winners. The player who has missed is closest to the
    /// camera.
    /// </summary>
    public void SinkDownBehindWinners(SoccerPlayer? misser, Transform spot)
    {
        int index = 0;
        foreach (var player in Players.OrderBy(player => player != misser))
        {
            if (player is null or { IsDummy: true })
            {
                continue;
            }
            player.StopAll(force: true);
            player.SetPosition(PositionBehind(spot, loserPositions[index]), useDefaultY: true);
            index = (index + 1) % loserPositions.Length;
            player.Controller.LookAt(spot.Position);
            player.Controller.Cry(isCrying: true, rootMotion: true, 0);
        }
    }

    void RunToCelebrate(SoccerPlayer scorer, Vector3 point)
    {
        scorer.StopAll(force: true);
        scorer.Controller.LookAt(point);
        scorer.Controller.CelebrateRun(point, scorerCelebrationIndex);
    }

    public void Cry(bool c)
    {
        foreach (var player in Players)
        {
            player?.Controller.Cry(c, true, 0);
        }
    }
}
