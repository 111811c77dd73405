namespace Strikora.Stage;

/// <summary>
/// Counts how shots and goals come about, such as by a cross or a rebound, and how often team-mates are near enough to
/// score from a rebound.
/// </summary>
sealed class GoalOrigins
{
    const float MinLongBallDistance = 30;
    const float MaxSecondsToImmediateShot = 1;
    const float MinDribbleDistance = 15;

    // Where passes must start to count as crosses and cut-backs, in units. Beyond `MinWingZ` a player is on the wing.
    const float MinWingZ = 25;
    const float MaxCrossDistanceToGoalLine = 40;
    const float MaxCutBackDistanceToGoalLine = 18;

    // Distance in units from the goal line beyond which a shot doesn't count as a chance.
    const float MaxChanceDistance = 45;
    const float GoalFrontHalfWidth = 20;
    const float MaxDistanceBehindShooter = 3;

    // Seconds for which a corner or a shot counts as the origin of the next shot.
    const float CornerEffectSeconds = 6;
    const float MaxSecondsToRebound = 3;

    readonly Dictionary<string, (int Shots, int Goals)> countsByOrigin = [];
    readonly Dictionary<Team, (string Way, double At)> lastShotOrigins = [];
    SoccerPlayer? holder;
    bool isHolderShooting;
    Vector3 kickPosition;
    Vector3 receivePosition;
    string buildUp = "";
    Team? cornerTeam;
    double cornerTime;
    double currentTime;
    double receiveTime;
    bool wasBallInPlay;
    int chanceCount;
    int chancesWithMateInPenaltyArea;
    int chancesWithMateNearGoal;

    public void BeginMatch()
    {
        holder = null;
        cornerTeam = null;
        lastShotOrigins.Clear();
        wasBallInPlay = false;
    }

    /// <summary>To be called in every frame. Only shots of the given team count, or of both teams if it is null.</summary>
    public void Watch(Game match, Team? side, float time)
    {
        bool isPlaying = match.IsPlaying;
        if (wasBallInPlay && !isPlaying && match is { StoppageReason: "goal", Goals.LastScoringTeam: { } scorers })
        {
            RecordGoal(scorers, side);
        }
        if (match.State == GameState.Corner)
        {
            cornerTeam = match.teamA.FieldSide == match.SetPieces.StandardSide ? match.teamB : match.teamA;
            cornerTime = currentTime;
        }
        wasBallInPlay = isPlaying;
        if (!isPlaying)
        {
            holder = null;
            isHolderShooting = false;
            return;
        }
        currentTime += time;
        var ball = Ball.Instance!;
        var owner = ball.Owner as SoccerPlayer;
        if (owner == holder)
        {
            isHolderShooting = owner is { State: PlayerState.Shooting, IsGoalkeeper: false };
            return;
        }
        if (isHolderShooting)
        {
            RecordShot(holder!, side);
            isHolderShooting = false;
        }
        if (holder is not null)
        {
            kickPosition = holder.Position.Flat();
        }
        if (owner is not null)
        {
            receivePosition = owner.Position.Flat();
            receiveTime = currentTime;
            buildUp = DescribeBuildUp(owner, ball.PreviousOwner as SoccerPlayer);
        }
        holder = owner;
    }

    string DescribeBuildUp(SoccerPlayer owner, SoccerPlayer? passer)
    {
        if (passer is null || passer == owner || passer.ParentTeam != owner.ParentTeam)
        {
            return "a ball won";
        }
        float from = DistanceToGoalLine(owner, kickPosition);
        float to = DistanceToGoalLine(owner, receivePosition);
        return from < MaxCutBackDistanceToGoalLine && to > from + 3 ? "a cut-back"
            : from < MaxCrossDistanceToGoalLine
            && MathF.Abs(kickPosition.Z) > MinWingZ
            && MathF.Abs(receivePosition.Z) < MinWingZ
                ? "a cross"
            : Vector3.Distance(kickPosition, receivePosition) > MinLongBallDistance ? "a long ball"
            : "a short pass";
    }

    static float DistanceToGoalLine(SoccerPlayer attacker, Vector3 place) =>
        PitchDimensions.HalfLength - (attacker.ParentTeam.FieldSide == FieldSide.Left ? place.X : -place.X);

    static bool IsInPenaltyArea(SoccerPlayer attacker)
    {
        var stadium = Stadium.Instance!;
        float depth = PitchDimensions.HalfLength - MathF.Abs(stadium.leftSide.PenaltyAreaFrontX);
        return DistanceToGoalLine(attacker, attacker.Position) < depth
            && MathF.Abs(attacker.Position.Z) < stadium.penaltyMaxZ;
    }

    void RecordShot(SoccerPlayer shooter, Team? side)
    {
        var team = shooter.ParentTeam;
        string way =
            lastShotOrigins.TryGetValue(team, out var last) && currentTime - last.At < MaxSecondsToRebound ? "a rebound"
            : cornerTeam == team && currentTime - cornerTime < CornerEffectSeconds ? "a corner"
            : !IsInPenaltyArea(shooter) ? "a shot from outside"
            : Vector3.Distance(receivePosition, shooter.Position.Flat()) > MinDribbleDistance ? "a dribble"
            : buildUp == "a long ball" && currentTime - receiveTime < MaxSecondsToImmediateShot
                ? "a long ball and a shot at once"
            : buildUp;
        lastShotOrigins[team] = (way, currentTime);
        if (side is not null && team != side)
        {
            return;
        }
        Count(way, shots: 1);
        if (DistanceToGoalLine(shooter, shooter.Position) > MaxChanceDistance)
        {
            return;
        }
        chanceCount++;
        var mates = team.Players.Where(p => p is { IsGoalkeeper: false } && p != shooter).ToArray();
        chancesWithMateInPenaltyArea += mates.Any(m => IsInPenaltyArea(m!)) ? 1 : 0;
        chancesWithMateNearGoal += mates.Any(m => IsInPenaltyArea(m!) || IsSupporting(m!, shooter)) ? 1 : 0;
    }

    /// <summary>
    /// Whether the team-mate is in front of the goal, and not much farther from the goal line than the shooter.
    /// </summary>
    static bool IsSupporting(SoccerPlayer mate, SoccerPlayer shooter) =>
        MathF.Abs(mate.Position.Z) < GoalFrontHalfWidth
        && DistanceToGoalLine(mate, mate.Position)
            < DistanceToGoalLine(shooter, shooter.Position) + MaxDistanceBehindShooter;

    void RecordGoal(Team scorers, Team? side)
    {
        if (side is null || scorers == side)
        {
            bool shot =
                lastShotOrigins.TryGetValue(scorers, out var last) && currentTime - last.At < MaxSecondsToRebound;
            Count(shot ? last.Way : "no shot", goals: 1);
        }
    }

    void Count(string origin, int shots = 0, int goals = 0)
    {
        var before = countsByOrigin.GetValueOrDefault(origin);
        countsByOrigin[origin] = (before.Shots + shots, before.Goals + goals);
    }

    public void Print(string team)
    {
        int Share(int count) => 100 * count / Math.Max(1, chanceCount);
        Console.WriteLine(
            $"{team}: a team-mate is in the penalty area at {Share(chancesWithMateInPenaltyArea)} % of shots, and either there or close to the goal's front at {Share(chancesWithMateNearGoal)} %"
        );
        Console.WriteLine("  goals shots after");
        foreach (var (how, count) in countsByOrigin.OrderByDescending(w => w.Value))
        {
            Console.WriteLine($"  {count.Goals, 5} {count.Shots, 5} {how}");
        }
    }
}
