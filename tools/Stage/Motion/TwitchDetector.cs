namespace Strikora.Stage;

/// <summary>Finds players without the ball who turn to one side and at once back again.</summary>
sealed class TwitchDetector : PitchDetector
{
    /// <summary>Degrees per frame from which a turn counts. Slower swaying is a part of running.</summary>
    const float MinTurnDegrees = 3;

    /// <summary>
    /// Frames within which the player must turn back. After a longer time the player has simply changed direction.
    /// </summary>
    const int MaxFramesBetweenTurns = 8;

    /// <summary>
    /// Largest number of frames that the first turn may last. A longer one is a bend in the player's path.
    /// </summary>
    const int MaxTwitchFrames = 20;

    /// <summary>Speed in units per frame from which players are checked. Standing players may look around.</summary>
    const float MinSpeed = .05f;

    readonly Dictionary<TrackedPlayer, Turn> lastTurns = [];

    readonly record struct Turn(int DirectionSign, long FirstFrame, long LastFrame);

    public override string FindingKind => "twitches";

    public override void Watch(PitchHistory history)
    {
        foreach (var man in history.Players)
        {
            float turn = Maths.DeltaAngle(man.LastHeading, man.Heading);
            bool moves = man.Position.Step.Length() > MinSpeed;
            if (!moves || MathF.Abs(turn) < MinTurnDegrees || man.TrackedFrames < 3 || history.IsCutNow)
            {
                continue;
            }
            int way = MathF.Sign(turn);
            var last = lastTurns.GetValueOrDefault(man);
            bool isRecent = history.FrameNumber - last.LastFrame <= MaxFramesBetweenTurns;
            bool goesOn = isRecent && last.DirectionSign == way;
            bool twitches =
                isRecent && last.DirectionSign == -way && last.LastFrame - last.FirstFrame <= MaxTwitchFrames;
            lastTurns[man] = new(way, goesOn ? last.FirstFrame : history.FrameNumber, history.FrameNumber);
            if (twitches && !HasReasonToTurn(man) && PitchHistory.IsInPicture(man.Position.Now))
            {
                Report(
                    history,
                    man.Position.Now,
                    MathF.Abs(turn),
                    $"{man.Name} turns back and forth by {MathF.Abs(turn):0}°, {man.StateNames}",
                    MaxFramesBetweenTurns
                );
            }
        }
    }

    /// <summary>Whether the player has the ball, or has just noticed that a pass is coming.</summary>
    static bool HasReasonToTurn(TrackedPlayer player) => player.Player.HasBall || player.Player.IsPasee;
}
