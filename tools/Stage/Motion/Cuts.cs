namespace Strikora.Stage;

/// <summary>
/// Finds bad camera cuts: the subject isn't in the picture soon afterwards, left and right are swapped, or the cut
/// follows so soon after the last one that a picture only flashes up. During an attempt at a level every cut is bad.
/// </summary>
sealed class Cuts : PitchJudge
{
    /// <summary>Frames after a cut within which the ball or a close player must be in the picture.</summary>
    const int FramesToFind = 15;

    /// <summary>
    /// Frames for which a picture must stay between two cuts. A shorter one was shown by mistake, since even quick taps
    /// cause slower cuts.
    /// </summary>
    const int ShortestShot = 15;

    /// <summary>Fraction of the picture's height from which a player is the subject of the picture.</summary>
    const float CloseUp = .18f;

    /// <summary>
    /// How closely the camera's right must follow the length of the pitch (0 to 1) for left and right to matter.
    /// </summary>
    const float Sideways = .3f;

    /// <summary>Units per frame from which the ball was put somewhere, since no kick is as fast.</summary>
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
                Tell(seen, null, ShortestShot - lastShot, $"a picture shows for {lastShot} frames only", lastShot);
            }
            if (right * rightBefore < 0 && MathF.Min(MathF.Abs(right), MathF.Abs(rightBefore)) > Sideways)
            {
                Tell(seen, null, MathF.Abs(right - rightBefore), $"a cut swaps left and right");
            }
            if (Game.Instance == null && !seen.IsNewAttempt && seen.Ball.Step.Length() < LaidAnew)
            {
                Tell(seen, null, seen.Eye.Step.Length(), $"the camera cuts during an attempt at a level");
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
                $"{FramesToFind} frames after a cut neither the ball nor a close player is in the picture",
                FramesToFind
            );
        }
    }

    /// <summary>
    /// Whether the ball or a player is in the picture. In a match only a close player counts, but a level may be about
    /// a distant player without the ball.
    /// </summary>
    static bool ShowsSubject(Footage seen) =>
        Footage.Shows(seen.Ball.Now)
        || seen.Men.Any(man => Footage.Shows(man.Place.Now) && (Game.Instance == null || HeightOf(man) > CloseUp));

    /// <summary>The player's height as a fraction of the picture's height.</summary>
    static float HeightOf(Man man)
    {
        var camera = Engine.Drawing.Camera.Main!;
        var feet = camera.WorldToViewport(man.Place.Now);
        var head = camera.WorldToViewport(man.Place.Now + new Vector3(0, Sheet.FigureHeight, 0));
        return feet.Z > 0 && head.Z > 0 ? MathF.Abs(head.Y - feet.Y) : 0;
    }
}
