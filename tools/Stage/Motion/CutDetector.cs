namespace Strikora.Stage;

/// <summary>
/// Finds bad camera cuts: the subject isn't in the picture soon afterwards, left and right are swapped, or the cut
/// follows so soon after the last one that a picture only flashes up. During an attempt at a level every cut is bad.
/// </summary>
sealed class CutDetector : PitchDetector
{
    /// <summary>Frames after a cut within which the ball or a close player must be in the picture.</summary>
    const int MaxFramesToSubject = 15;

    /// <summary>
    /// Frames for which a picture must stay between two cuts. A shorter one was shown by mistake, since even quick taps
    /// cause slower cuts.
    /// </summary>
    const int MinPictureFrames = 15;

    /// <summary>Fraction of the picture's height from which a player is the subject of the picture.</summary>
    const float CloseUpHeight = .18f;

    /// <summary>
    /// How closely the camera's right must follow the length of the pitch (0 to 1) for left and right to matter.
    /// </summary>
    const float MinSidewaysView = .3f;

    /// <summary>Units per frame from which the ball was put somewhere, since no kick is as fast.</summary>
    const float PlacedBallStep = 4;

    int lastPictureFrames;
    bool awaitsSubject;
    float lastCameraRight;

    public override string Kind => "cuts";

    public override void Watch(PitchHistory seen)
    {
        float right = Vector3.Transform(Vector3.UnitX, seen.CameraRotation).X;
        if (seen.IsCut && seen.VisibleFrames > 1)
        {
            if (lastPictureFrames < MinPictureFrames)
            {
                Report(
                    seen,
                    null,
                    MinPictureFrames - lastPictureFrames,
                    $"a picture shows for {lastPictureFrames} frames only",
                    lastPictureFrames
                );
            }
            if (
                right * lastCameraRight < 0
                && MathF.Min(MathF.Abs(right), MathF.Abs(lastCameraRight)) > MinSidewaysView
            )
            {
                Report(seen, null, MathF.Abs(right - lastCameraRight), $"a cut swaps left and right");
            }
            if (Game.Instance == null && !seen.IsNewAttempt && seen.Ball.Step.Length() < PlacedBallStep)
            {
                Report(seen, null, seen.CameraPosition.Step.Length(), $"the camera cuts during an attempt at a level");
            }
        }
        lastCameraRight = right;
        lastPictureFrames = seen.FramesSinceCut + 1;
        awaitsSubject = seen.IsCut || (awaitsSubject && !ShowsSubject(seen));
        if (awaitsSubject && seen.FramesSinceCut == MaxFramesToSubject)
        {
            awaitsSubject = false;
            Report(
                seen,
                null,
                1,
                $"{MaxFramesToSubject} frames after a cut neither the ball nor a close player is in the picture",
                MaxFramesToSubject
            );
        }
    }

    /// <summary>
    /// Whether the ball or a player is in the picture. In a match only a close player counts, but a level may be about
    /// a distant player without the ball.
    /// </summary>
    static bool ShowsSubject(PitchHistory seen) =>
        PitchHistory.IsInPicture(seen.Ball.Now)
        || seen.Players.Any(man =>
            PitchHistory.IsInPicture(man.Position.Now)
            && (Game.Instance == null || HeightInPicture(man) > CloseUpHeight)
        );

    /// <summary>The player's height as a fraction of the picture's height.</summary>
    static float HeightInPicture(TrackedPlayer man)
    {
        var camera = Engine.Drawing.Camera.Main!;
        var feet = camera.WorldToViewport(man.Position.Now);
        var head = camera.WorldToViewport(man.Position.Now + new Vector3(0, PitchDimensions.FigureHeight, 0));
        return feet.Z > 0 && head.Z > 0 ? MathF.Abs(head.Y - feet.Y) : 0;
    }
}
