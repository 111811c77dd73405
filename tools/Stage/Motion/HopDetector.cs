namespace Strikora.Stage;

/// <summary>Finds players who jump to another position.</summary>
sealed class HopDetector : PitchDetector
{
    /// <summary>
    /// Units by which a step must be longer than the steps around it: as far as a player sprints in a frame.
    /// </summary>
    const float MinHop = .25f;

    public override string Kind => "hops";

    public override void Watch(PitchHistory seen)
    {
        foreach (var man in seen.Players)
        {
            if (
                man.Position.JumpLength > MinHop
                && man.TrackedFrames > 3
                && !seen.WasCut
                && PitchHistory.IsInPicture(man.Position.Last)
                && PitchHistory.IsInPicture(man.Position.SecondLast)
            )
            {
                Report(
                    seen,
                    man.Position.Last,
                    man.Position.JumpLength,
                    $"{man.Name} hops {InCentimetres(man.Position.LastStep.Length())}, {man.StateNames}"
                );
            }
        }
    }
}
