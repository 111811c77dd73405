namespace Strikora.Stage;

/// <summary>
/// After a cut one doesn't see at once what it is about, left and right have changed places, or it comes so soon after the
/// last one that a picture only flashes by. Within an attempt at a level there is none at all.
/// </summary>
sealed class Cuts : PitchJudge
{
    /// <summary>Within this time one has to find the ball, or the man it is about.</summary>
    const int FramesToFind = 15;

    /// <summary>A shorter picture is an old one that was shown by mistake. Whoever taps on cuts more slowly.</summary>
    const int ShortestShot = 15;

    /// <summary>Whoever takes this share of the picture's height is what it is about.</summary>
    const float CloseUp = .18f;

    /// <summary>A picture along the pitch has no left and right to lose.</summary>
    const float Sideways = .3f;

    /// <summary>A ball that comes so far in one frame was put there. No kick is as quick.</summary>
    const float LaidAnew = 4;

    int lastShot;
    bool looksForBall;
    float rightBefore;

    public override string Kind => "cuts";

    public override void Watch(Footage seen)
    {
        float right = Vector3.Transform(Vector3.UnitX, seen.EyeTurn).X;
        if (seen.IsCut && seen.Frames > 1)
        {
            if (lastShot < ShortestShot)
            {
                Tell(seen, null, ShortestShot - lastShot, $"a picture stands for {lastShot} frames only", lastShot);
            }
            if (right * rightBefore < 0 && MathF.Min(MathF.Abs(right), MathF.Abs(rightBefore)) > Sideways)
            {
                Tell(seen, null, MathF.Abs(right - rightBefore), $"a cut crosses the line of action");
            }
            if (Game.Instance == null && !seen.IsNewAttempt && seen.Ball.Step.Length() < LaidAnew)
            {
                Tell(seen, null, seen.Eye.Step.Length(), $"the camera cuts where a level's glides");
            }
        }
        rightBefore = right;
        lastShot = seen.SinceCut + 1;
        looksForBall = seen.IsCut || (looksForBall && !ShowsSubject(seen));
        if (looksForBall && seen.SinceCut == FramesToFind)
        {
            looksForBall = false;
            Tell(
                seen,
                null,
                1,
                $"{FramesToFind} frames after a cut neither the ball nor anybody from nearby is in the picture",
                FramesToFind
            );
        }
    }

    /// <summary>A level may be about a man without a ball, seen from afar.</summary>
    static bool ShowsSubject(Footage seen) =>
        Footage.Shows(seen.Ball.Now)
        || seen.Men.Any(man => Footage.Shows(man.Place.Now) && (Game.Instance == null || HeightOf(man) > CloseUp));

    /// <summary>As a share of the picture's.</summary>
    static float HeightOf(Man man)
    {
        var camera = Engine.Drawing.Camera.Main!;
        var feet = camera.WorldToViewport(man.Place.Now);
        var head = camera.WorldToViewport(man.Place.Now + new Vector3(0, Sheet.FigureHeight, 0));
        return feet.Z > 0 && head.Z > 0 ? MathF.Abs(head.Y - feet.Y) : 0;
    }
}
