namespace Strikora.Stage;

/// <summary>Finds players without the ball who turn to one side and at once back again.</summary>
sealed class Twitches : PitchJudge
{
    /// <summary>Degrees per frame from which a turn counts. Slower swaying is a part of running.</summary>
    const float Limit = 3;

    /// <summary>
    /// Frames within which the player must turn back. After a longer time the player has simply changed direction.
    /// </summary>
    const int WithinFrames = 8;

    /// <summary>
    /// Largest number of frames that the first turn may last. A longer one is a bend in the player's path.
    /// </summary>
    const int LongestTwitch = 20;

    /// <summary>Speed in units per frame from which players are checked. Standing players may look around.</summary>
    const float Moves = .05f;

    readonly Dictionary<Man, Turn> turned = [];

    readonly record struct Turn(int Way, long From, long To);

    public override string Kind => "twitches";

    public override void Watch(Footage seen)
    {
        foreach (var man in seen.Men)
        {
            float turn = Maths.DeltaAngle(man.HeadingBefore, man.Heading);
            bool moves = man.Place.Step.Length() > Moves;
            if (!moves || MathF.Abs(turn) < Limit || man.Frames < 3 || seen.IsCut)
            {
                continue;
            }
            int way = MathF.Sign(turn);
            var last = turned.GetValueOrDefault(man);
            bool isRecent = seen.Frame - last.To <= WithinFrames;
            bool goesOn = isRecent && last.Way == way;
            bool twitches = isRecent && last.Way == -way && last.To - last.From <= LongestTwitch;
            turned[man] = new(way, goesOn ? last.From : seen.Frame, seen.Frame);
            if (twitches && !HasReason(man) && Footage.Shows(man.Place.Now))
            {
                Tell(
                    seen,
                    man.Place.Now,
                    MathF.Abs(turn),
                    $"{man.Name} turns back and forth by {MathF.Abs(turn):0}°, {man.Doing}",
                    WithinFrames
                );
            }
        }
    }

    /// <summary>Whether the player has the ball, or has just noticed that a pass is coming.</summary>
    static bool HasReason(Man man) => man.Player.HasBall || man.Player.IsPasee;
}
