namespace Strikora.Match;

// Joy and sorrow, after a goal and with a trophy.
partial class Team
{
    /// <summary>The winners look at a point this far before the trophy, so that the camera sees their faces.</summary>
    const float ToPhotographers = 12;

    const float RunIntoPicture = 14;

    // Who cheers or despairs near a scorer: the least way behind him, and beside the line from the lens through him,
    // which widens with the distance. Farther behind, one is too small to be taken for a part of him.
    const float LensBeforeScorer = 20;
    const float BehindScorer = 8;
    const float OpponentBehindScorer = 22;
    const float FarBehindScorer = 45;
    const float BesideScorer = 4.5f;
    const float BesideFarther = .14f;

    /// <summary>Where team-mates share his joy: steps behind him, and beside him.</summary>
    static readonly Vector2[] besideScorer = [new(9, -7), new(11, 7.5f), new(16, -11.5f)];

    /// <summary>Where a team meets the man who has won a shoot-out, and where its opponents sink down: steps behind him, and beside him.</summary>
    static readonly Vector2[] aroundHero =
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
    static readonly Vector2[] behindWinners =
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

    /// <summary>Under this key lies which of his celebrations the last scorer chose, so that they take turns over all matches.</summary>
    const string FlourishKey = "lastCelebration";

    // After the whistle winners run together: so near, and from no farther away than they get before the result shows.
    const float MeetsWithin = 4;
    const float TooFarToMeet = 40;

    /// <summary>Losers leave the winners so much room.</summary>
    const float RoomForJoy = 9;

    /// <summary>How far around their meeting point the losers stand.</summary>
    const float SorrowRadius = 5;

    int flourish;

    /// <summary>The losers gather at the end of the match.</summary>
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
            var offset = Chance.ForShow.InUnitCircle * SorrowRadius;
            player.SetPosition(meeting + new Vector3(offset.X, 0, offset.Y), useDefaultY: false);
        }
    }

    /// <summary>Places the winners around the trophy, and returns the player who holds it.</summary>
    public SoccerPlayer? TrophyCelebration(int captainId)
    {
        if (Stadium.Instance?.TrophyPositions is not { positions: { Length: > 0 } places })
        {
            return null;
        }
        var trophy = places[0].Position;
        SoccerPlayer? holder = null;
        int place = 1;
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
            else if (place < places.Length)
            {
                player.SetPosition(places[place++].Position, useDefaultY: true);
                player.Controller.LookAt(trophy - Vector3.UnitZ * ToPhotographers);
                player.Controller.Celebrate(c: true, run: false, Chance.ForShow.Value);
            }
        }
        holder?.Controller.Celebrate(c: false, run: false, 0); // he needs his hands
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
                player.Controller.Celebrate(c, run: false, JumpsAt(slot));
            }
        }
    }

    /// <summary>Any but the knee slide, which belongs to a scorer.</summary>
    static int RunningFlourish(int slot) => 1 + slot % (Footballer.FlourishCount - 1);

    /// <summary>Each at his own moment of the jump, or they look like copies.</summary>
    static float JumpsAt(int slot) => slot * .37f % 1;

    /// <summary>
    /// The whistle has gone: whoever isn't too far away runs to a team-mate near the ball, where the camera looks. Returns
    /// where they meet.
    /// </summary>
    public Vector3 TakeInVictory(Vector3 ball)
    {
        var hub = Players.OfType<SoccerPlayer>().Where(player => !player.IsGoalkeeper).MinBy(WayToJoy);
        var meeting = hub?.Position ?? ball;
        foreach (var (slot, player) in Players.Index())
        {
            if (player is null)
            {
                continue;
            }
            player.Stop(force: false);
            var way = (player.Position - meeting).Flat();
            if (player.IsGoalkeeper || way.Length() is < MeetsWithin or > TooFarToMeet)
            {
                player.Controller.Celebrate(c: true, run: false, JumpsAt(slot));
            }
            else
            {
                player.Controller.CelebrateRun(meeting + way.Unit() * MeetsWithin, RunningFlourish(slot));
            }
        }
        return meeting;

        // Rather a little farther from the ball than round a man who has lost.
        float WayToJoy(SoccerPlayer player) =>
            Vector3.Distance(player.Position, ball) + 2 * MathF.Max(0, RoomForJoy - RoomAt(player.Position));
    }

    /// <summary>Two of three hold their heads or sink down where they are, the others walk on and breathe.</summary>
    /// <param name="joy">Where the winners meet. Nobody stays there.</param>
    public void TakeInDefeat(Vector3 joy)
    {
        foreach (var (slot, player) in Players.Index())
        {
            if (player is null)
            {
                continue;
            }
            var away = (player.Position - joy).Flat();
            if (away.Length() < RoomForJoy)
            {
                player.Controller.MovePlayerOnPath([joy + away.Unit() * 2 * RoomForJoy], false);
            }
            else if (slot % 3 != 1)
            {
                player.Stop(force: false);
                player.Controller.Cry(c: true, rootMotion: true, 0);
            }
        }
    }

    /// <summary>After a draw half of them get their breath back, some hold their heads or sink down, and the others walk on.</summary>
    /// <param name="goesOn">A shoot-out follows: nobody despairs yet, they stretch their legs.</param>
    public void TakeInDraw(bool goesOn)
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
                player.Controller.CatchBreath();
            }
            else if (goesOn)
            {
                player.Controller.Stretch(true);
            }
            else
            {
                player.Controller.Cry(c: true, rootMotion: true, 0);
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
        flourish = (Preferences.GetInt(FlourishKey, -1) + 1) % Footballer.FlourishCount;
        Preferences.SetInt(FlourishKey, flourish);
        RunToCelebrate(scorer, point);
    }

    /// <summary>Behind the wipe the scorer gets near, so that he runs straight into the next picture.</summary>
    public void MeetCamera(SoccerPlayer scorer, Transform spot)
    {
        scorer.Controller.Celebrate(c: false, run: false, 0);
        scorer.SetPosition(spot.Position - spot.Forward * RunIntoPicture, useDefaultY: true);
        RunToCelebrate(scorer, spot.Position);
    }

    /// <summary>Behind the wipe the nearest of his team-mates join the scorer.</summary>
    public void Join(SoccerPlayer scorer, Transform spot)
    {
        var mates = Players
            .OfType<SoccerPlayer>()
            .Where(player => player != scorer && !player.IsGoalkeeper)
            .OrderBy(player => Vector3.Distance(player.Position, spot.Position));
        foreach (var (mate, place) in mates.Zip(besideScorer))
        {
            mate.SetPosition(Behind(spot, place), useDefaultY: true);
            mate.Controller.LookAt(spot.Position);
        }
    }

    static Vector3 Behind(Transform spot, Vector2 steps) =>
        spot.Position - steps.X * spot.Forward + steps.Y * spot.Right;

    /// <summary>Behind the wipe, whoever would hide the scorer or stand right behind his head goes aside.</summary>
    public void LeaveViewOf(SoccerPlayer scorer, Transform spot)
    {
        float nearest = scorer.ParentTeam == this ? BehindScorer : OpponentBehindScorer;
        foreach (var player in Players)
        {
            if (player is null || player == scorer)
            {
                continue;
            }
            var way = player.Position - spot.Position;
            float behind = -Vector3.Dot(way, spot.Forward);
            float beside = Vector3.Dot(way, spot.Right);
            if (behind > FarBehindScorer || MathF.Abs(beside) > LensBeforeScorer + behind)
            {
                continue;
            }
            if (behind < nearest)
            {
                behind = 2 * nearest - behind;
            }
            float least = BesideScorer + BesideFarther * behind;
            if (MathF.Abs(beside) < least)
            {
                beside = beside < 0 ? -least : least;
            }
            player.SetPosition(spot.Position - behind * spot.Forward + beside * spot.Right, useDefaultY: true);
        }
    }

    /// <summary>Behind the wipe: he stands before the camera, and everybody else runs up to him.</summary>
    public void RunToHero(SoccerPlayer? hero, Transform spot)
    {
        int place = 0;
        foreach (var player in Players)
        {
            if (player is null or { IsDummy: true })
            {
                continue;
            }
            player.StopAll(force: true);
            player.Controller.Celebrate(c: false, run: false, 0);
            if (player == hero)
            {
                player.SetPosition(spot.Position, useDefaultY: true);
                player.Controller.LookAt(spot.Position + spot.Forward);
                player.Controller.Celebrate(c: true, run: false, 0);
                continue;
            }
            var target = Behind(spot, aroundHero[place]);
            place = (place + 1) % aroundHero.Length;
            // During penalties a keeper only steps aside: he is there already.
            bool runs = !player.IsGoalkeeper;
            player.SetPosition(runs ? target - RunIntoPicture * spot.Forward : target, useDefaultY: true);
            player.Controller.LookAt(target + spot.Forward);
            if (runs)
            {
                player.Controller.CelebrateRun(target, RunningFlourish(place));
            }
            else
            {
                player.Controller.Celebrate(c: true, run: false, JumpsAt(place));
            }
        }
    }

    /// <summary>Far behind the winners they sink down, in the middle whoever has missed.</summary>
    public void SinkDown(SoccerPlayer? kicker, Transform spot)
    {
        int place = 0;
        foreach (var player in Players.OrderBy(player => player != kicker))
        {
            if (player is null or { IsDummy: true })
            {
                continue;
            }
            player.StopAll(force: true);
            player.SetPosition(Behind(spot, behindWinners[place]), useDefaultY: true);
            place = (place + 1) % behindWinners.Length;
            player.Controller.LookAt(spot.Position);
            player.Controller.Cry(c: true, rootMotion: true, 0);
        }
    }

    void RunToCelebrate(SoccerPlayer scorer, Vector3 point)
    {
        scorer.StopAll(force: true);
        scorer.Controller.LookAt(point);
        scorer.Controller.CelebrateRun(point, flourish);
    }

    public void Cry(bool c)
    {
        foreach (var player in Players)
        {
            player?.Controller.Cry(c, true, 0);
        }
    }
}
