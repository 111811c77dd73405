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
    /// Fewest frames that a picture must show between two cuts. Users who skip scenes by quick taps cause no shorter
    /// pictures.
    /// </summary>
    const int MinPictureFrames = 15;

    /// <summary>
    /// Height from which a player counts as the subject of the picture, as a fraction of the picture's height.
    /// </summary>
    const float MinSubjectHeight = .18f;

    /// <summary>
    /// Smallest x of the camera's right vector at which the camera looks from the side, so that a cut can swap left and
    /// right.
    /// </summary>
    const float MinSideViewRightX = .3f;

    /// <summary>
    /// Speed of the ball in units per frame from which it must have been put somewhere else, since no kick is as fast.
    /// </summary>
    const float MinBallTeleportSpeed = 4;

    int lastPictureFrames;
    bool isWaitingForSubject;
    float lastCameraRightX;

    public override string FindingKind => "cuts";

    public override void Watch(PitchHistory seen)
    {
        float right = Vector3.Transform(Vector3.UnitX, seen.CameraRotation).X;
        if (seen.IsCutNow && seen.VisibleFrames > 1)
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
                right * lastCameraRightX < 0
                && MathF.Min(MathF.Abs(right), MathF.Abs(lastCameraRightX)) > MinSideViewRightX
            )
            {
                Report(seen, null, MathF.Abs(right - lastCameraRightX), $"a cut swaps left and right");
            }
            if (Game.Instance == null && !seen.IsNewAttempt && seen.Ball.Step.Length() < MinBallTeleportSpeed)
            {
                Report(seen, null, seen.CameraPosition.Step.Length(), $"the camera cuts during an attempt at a level");
            }
        }
        lastCameraRightX = right;
        lastPictureFrames = seen.FramesSinceCut + 1;
        isWaitingForSubject = seen.IsCutNow || (isWaitingForSubject && !ShowsSubject(seen));
        if (isWaitingForSubject && seen.FramesSinceCut == MaxFramesToSubject)
        {
            isWaitingForSubject = false;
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
            && (Game.Instance == null || HeightInPicture(man) > MinSubjectHeight)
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
