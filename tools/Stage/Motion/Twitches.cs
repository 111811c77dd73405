namespace Strikora.Stage;

/// <summary>Somebody without the ball turns to and fro as if he couldn't decide.</summary>
sealed class Twitches : PitchJudge
{
    /// <summary>In degrees a frame. Slower swaying belongs to running.</summary>
    const float Limit = 3;

    /// <summary>Who turns back later than this has changed his mind, as people do.</summary>
    const int WithinFrames = 8;

    /// <summary>In units a frame. Who stands may look about.</summary>
    const float Moves = .05f;

    readonly Dictionary<Man, (long Frame, int Way)> turned = [];

    public override string Kind => "twitches";

    public override void Watch(Footage seen)
    {
        foreach (var man in seen.Men)
        {
            float turn = Maths.DeltaAngle(man.HeadingBefore, man.Heading);
            if (MathF.Abs(turn) < Limit || man.Frames < 3 || seen.IsCut)
            {
                continue;
            }
            int way = MathF.Sign(turn);
            bool twitches =
                turned.TryGetValue(man, out var last) && last.Way == -way && seen.Frame - last.Frame <= WithinFrames;
            turned[man] = (seen.Frame, way);
            if (twitches && !man.Player.HasBall && man.Place.Step.Length() > Moves && Footage.Shows(man.Place.Now))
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
}
