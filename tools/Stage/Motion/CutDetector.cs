namespace Strikora.Stage;

/// <summary>
/// Finds bad camera cuts: those that swap left and right, follow too soon after the last cut, or don't show the subject soon
/// afterwards. During an attempt at a level, every cut is bad.
/// </summary>
sealed class CutDetector : PitchDetector
{
    /// <summary>Frames after a cut within which the ball or a close player must be in the picture.</summary>
    const int MaxFramesToSubject = 15;

    /// <summary>
    /// Smallest number of frames between two cuts. Even a user who skips scenes by quick taps stays above it.
    /// </summary>
    const int MinPictureFrames = 15;

    /// <summary>
    /// Height from which a player counts as the subject of the picture, as a fraction of the picture's height.
    /// </summary>
    const float MinSubjectHeight = .18f;

    /// <summary>
    /// X of the camera's right vector (0 to 1) from which the camera looks at the pitch from the side. Only then can a cut
    /// swap left and right.
    /// </summary>
    const float MinSideViewRightX = .3f;

    /// <summary>
    /// Speed of the ball in units per frame from which it must have been put somewhere else, since no kick is as fast.
    /// </summary>
    const float MinBallTeleportSpeed = 4;

    int framesOfLastPicture;
    bool isWaitingForSubject;
    float lastCameraRightX;

    public override string FindingKind => "cuts";

    public override void Watch(PitchHistory history)
    {
        float right = Vector3.Transform(Vector3.UnitX, history.CameraRotation).X;
        if (history.IsCutNow && history.VisibleFrames > 1)
        {
            if (framesOfLastPicture < MinPictureFrames)
            {
                Report(
                    history,
                    null,
                    MinPictureFrames - framesOfLastPicture,
                    $"a picture shows for {framesOfLastPicture} frames only",
                    framesOfLastPicture
                );
            }
            if (
                right * lastCameraRightX < 0
                && MathF.Min(MathF.Abs(right), MathF.Abs(lastCameraRightX)) > MinSideViewRightX
            )
            {
                Report(history, null, MathF.Abs(right - lastCameraRightX), $"a cut swaps left and right");
            }
            if (Game.Instance == null && !history.IsNewAttempt && history.Ball.Step.Length() < MinBallTeleportSpeed)
            {
                Report(
                    history,
                    null,
                    history.CameraPosition.Step.Length(),
                    $"the camera cuts during an attempt at a level"
                );
            }
        }
        lastCameraRightX = right;
        framesOfLastPicture = history.FramesSinceCut + 1;
        isWaitingForSubject = history.IsCutNow || (isWaitingForSubject && !ShowsSubject(history));
        if (isWaitingForSubject && history.FramesSinceCut == MaxFramesToSubject)
        {
            isWaitingForSubject = false;
            Report(
                history,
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
    static bool ShowsSubject(PitchHistory history) =>
        PitchHistory.IsInPicture(history.Ball.Now)
        || history.Players.Any(man =>
            PitchHistory.IsInPicture(man.Position.Now)
            && (Game.Instance == null || HeightInPicture(man) > MinSubjectHeight)
        );

    /// <summary>The player's height as a fraction of the picture's height.</summary>
    static float HeightInPicture(TrackedPlayer player)
    {
        var camera = Engine.Drawing.Camera.Main!;
        var feet = camera.WorldToViewport(player.Position.Now);
        var head = camera.WorldToViewport(player.Position.Now + new Vector3(0, PitchDimensions.FigureHeight, 0));
        return feet.Z > 0 && head.Z > 0 ? MathF.Abs(head.Y - feet.Y) : 0;
    }
}
