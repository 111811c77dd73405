namespace Strikora.Stage;

/// <summary>Finds players who are suddenly at another position.</summary>
sealed class HopDetector : PitchDetector
{
    /// <summary>
    /// Units by which a player must move farther in one frame than in the frames around it. A sprinting player moves as far
    /// in a frame.
    /// </summary>
    const float MinHopLength = .25f;

    public override string FindingKind => "hops";

    public override void Watch(PitchHistory seen)
    {
        foreach (var man in seen.Players)
        {
            if (
                man.Position.JumpLength > MinHopLength
                && man.TrackedFrames > 3
                && !seen.WasCutLastFrame
                && PitchHistory.IsInPicture(man.Position.Last)
                && PitchHistory.IsInPicture(man.Position.SecondLast)
            )
            {
                Report(
                    seen,
                    man.Position.Last,
                    man.Position.JumpLength,
                    $"{man.Name} hops {FormatCentimetres(man.Position.LastStep.Length())}, {man.StateNames}"
                );
            }
        }
    }
}
