namespace Strikora.Stage;

/// <summary>Somebody without the ball turns to and fro as if he couldn't decide.</summary>
sealed class Twitches : PitchJudge
{
    /// <summary>In degrees a frame. Slower swaying belongs to running.</summary>
    const float Limit = 3;

    /// <summary>Who turns back later than this has changed his mind, as people do.</summary>
    const int WithinFrames = 8;

    /// <summary>Who has turned for longer has run round a bend, and the next one may lead the other way.</summary>
    const int LongestTwitch = 20;

    /// <summary>In units a frame. Who stands may look about.</summary>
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
                    $"{man.Name} twitches by {MathF.Abs(turn):0}°, {man.Doing}",
                    WithinFrames
                );
            }
        }
    }

    /// <summary>He has the ball, or has just seen that it comes to him.</summary>
    static bool HasReason(Man man) => man.Player.HasBall || man.Player.IsPasee;
}
