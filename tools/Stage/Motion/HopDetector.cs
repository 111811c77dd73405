namespace Strikora.Stage;

/// <summary>Finds players who are suddenly at another position.</summary>
sealed class HopDetector : PitchDetector
{
    /// <summary>
    /// Units by which a player must move farther in one frame than in the frames before and after it: as far as a sprinting
    /// player moves in a frame.
    /// </summary>
    const float MinHopLength = .25f;

    public override string FindingKind => "hops";

    public override void Watch(PitchHistory history)
    {
        foreach (var man in history.Players)
        {
            if (
                man.Position.JumpLength > MinHopLength
                && man.TrackedFrames > 3
                && !history.WasCutLastFrame
                && PitchHistory.IsInPicture(man.Position.Last)
                && PitchHistory.IsInPicture(man.Position.SecondLast)
            )
            {
                Report(
                    history,
                    man.Position.Last,
                    man.Position.JumpLength,
                    $"{man.Name} hops {FormatCentimetres(man.Position.LastStep.Length())}, {man.StateNames}"
                );
            }
        }
    }
}
