namespace Strikora.Match;

// Joy and disappointment: after a goal, at the end of a match and with a trophy.
partial class Team
{
    /// <summary>
    /// Distance in units between the trophy and the point at which the winners look, so that the camera sees their
    /// faces.
    /// </summary>
    const float ToPhotographers = 12;

    const float RunIntoPicture = 14;

    // Distances in units that keep the view of a scorer clear: from the camera to him, min distance behind him for
    // team-mates and for opponents, distance behind him from which players look too small to disturb, min distance
    // beside him, and its growth for each unit behind him.
    const float LensBeforeScorer = 20;
    const float BehindScorer = 8;
    const float OpponentBehindScorer = 22;
    const float FarBehindScorer = 45;
    const float BesideScorer = 4.5f;
    const float BesideFarther = .14f;

    /// <summary>Positions of the team-mates who join a scorer: units behind him, and units to his right.</summary>
    static readonly Vector2[] besideScorer = [new(9, -7), new(11, 7.5f), new(16, -11.5f)];

    /// <summary>
    /// Positions of the team-mates around a player who has won a shoot-out, followed by those of the opponents, who
    /// sink down: units behind him, and units to his right.
    /// </summary>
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

    /// <summary>
    /// Preferences key of the celebration that the last scorer showed. The celebrations take turns over all matches.
    /// </summary>
    const string FlourishKey = "lastCelebration";

    // Distances in units from the point where the winners meet after the whistle: the one at which they stop, and the
    // one from which they don't run there, since they wouldn't arrive before the result is shown.
    const float MeetsWithin = 4;
    const float TooFarToMeet = 40;

    /// <summary>Distance in units that losers keep from the winners' meeting point.</summary>
    const float RoomForJoy = 9;

    /// <summary>Radius in units of the circle in which the losers gather.</summary>
    const float SorrowRadius = 5;

    int flourish;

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
        holder?.Controller.Celebrate(c: false, run: false, 0); // this player needs his hands for the trophy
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

    /// <summary>
    /// Number of the celebration for a player who runs to others. The knee slide is left out, since it belongs to
    /// scorers.
    /// </summary>
    static int RunningFlourish(int slot) => 1 + slot % (Footballer.FlourishCount - 1);

    /// <summary>
    /// Fraction (0 to 1) of the jump at which a player begins to cheer. Without this, all players would jump in step.
    /// </summary>
    static float JumpsAt(int slot) => slot * .37f % 1;

    /// <summary>
    /// Lets the winners react to the final whistle. Everybody who isn't too far away runs to a team-mate near the ball,
    /// where the camera looks. Returns the position where they meet.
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

        // A meeting point a little farther from the ball is better than one next to an opponent who has lost.
        float WayToJoy(SoccerPlayer player) =>
            Vector3.Distance(player.Position, ball) + 2 * MathF.Max(0, RoomForJoy - RoomAt(player.Position));
    }

    /// <summary>
    /// Lets the losers react to the final whistle. Two of three hold their heads or sink down where they are, and the
    /// others walk on.
    /// </summary>
    /// <param name="joy">Position where the winners meet. Losers walk away from there.</param>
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

    /// <summary>
    /// Lets the players react to a draw. Half of them catch their breath, a quarter hold their heads or sink down, and
    /// the others walk on.
    /// </summary>
    /// <param name="goesOn">
    /// Whether a shoot-out follows. The players then stretch their legs instead of holding their heads.
    /// </param>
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

    /// <summary>
    /// Puts the scorer near the spot of his celebration, so that he runs into the next picture. Happens while a wipe
    /// hides the screen.
    /// </summary>
    public void MeetCamera(SoccerPlayer scorer, Transform spot)
    {
        scorer.Controller.Celebrate(c: false, run: false, 0);
        scorer.SetPosition(spot.Position - spot.Forward * RunIntoPicture, useDefaultY: true);
        RunToCelebrate(scorer, spot.Position);
    }

    /// <summary>Puts the nearest team-mates next to the scorer. Happens while a wipe hides the screen.</summary>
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

    /// <summary>
    /// Moves players aside who would hide the scorer or stand right behind his head. Happens while a wipe hides the
    /// screen.
    /// </summary>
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

    /// <summary>
    /// Puts the player who has won a shoot-out in front of the camera, and lets his team-mates run up to him. Happens
    /// while a wipe hides the screen.
    /// </summary>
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
            // A goalkeeper only steps aside, since he is close by during penalties.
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

    /// <summary>
    /// Lets the losers of a shoot-out sink down far behind the winners. The player who has missed is closest to the
    /// camera.
    /// </summary>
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
