namespace Strikora.Stage;

/// <summary>
/// After a cut one doesn't see at once what it is about, left and right have changed places, or it comes so soon after the
/// last one that a picture only flashes by.
/// </summary>
sealed class Cuts : PitchJudge
{
    /// <summary>Within this time one has to find the ball, or the man it is about.</summary>
    const int FramesToFind = 15;

    /// <summary>A shorter picture is an old one that was shown by mistake. Whoever taps on cuts more slowly.</summary>
    const int ShortestShot = 15;

    /// <summary>Whoever takes this share of the picture's height is what it is about.</summary>
    const float CloseUp = .25f;

    /// <summary>A picture along the pitch has no left and right to lose.</summary>
    const float Sideways = .3f;

    int shot;
    bool looksForBall;
    float rightBefore;

    public override string Kind => "cuts";

    public override void Watch(Footage seen)
    {
        shot = seen.Frames == 1 ? 0 : shot + 1;
        float right = Vector3.Transform(Vector3.UnitX, seen.EyeTurn).X;
        if (seen.IsCut && seen.Frames > 1)
        {
            if (shot < ShortestShot)
            {
                Tell(seen, null, ShortestShot - shot, $"a picture stands for {shot} frames only", shot);
            }
            if (right * rightBefore < 0 && MathF.Min(MathF.Abs(right), MathF.Abs(rightBefore)) > Sideways)
            {
                Tell(seen, null, MathF.Abs(right - rightBefore), $"a cut crosses the line of action");
            }
            shot = 0;
        }
        rightBefore = right;
        looksForBall = shot == 0 || (looksForBall && !ShowsSubject(seen));
        if (looksForBall && shot == FramesToFind)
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

    static bool ShowsSubject(Footage seen) =>
        Footage.Shows(seen.Ball.Now) || seen.Men.Any(man => HeightOf(man) > CloseUp && Footage.Shows(man.Place.Now));

    /// <summary>As a share of the picture's.</summary>
    static float HeightOf(Man man)
    {
        var camera = Engine.Drawing.Camera.Main!;
        var feet = camera.WorldToViewport(man.Place.Now);
        var head = camera.WorldToViewport(man.Place.Now + new Vector3(0, Sheet.FigureHeight, 0));
        return feet.Z > 0 && head.Z > 0 ? MathF.Abs(head.Y - feet.Y) : 0;
    }
}
