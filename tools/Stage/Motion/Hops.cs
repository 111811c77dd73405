namespace Strikora.Stage;

/// <summary>Finds players who jump to another position.</summary>
sealed class Hops : PitchJudge
{
    /// <summary>
    /// Units by which a step must be longer than the steps around it: as far as a player sprints in a frame.
    /// </summary>
    const float Limit = .25f;

    public override string Kind => "hops";

    public override void Watch(Footage seen)
    {
        foreach (var man in seen.Men)
        {
            if (
                man.Place.Jump > Limit
                && man.Frames > 3
                && !seen.WasCut
                && Footage.Shows(man.Place.Before)
                && Footage.Shows(man.Place.Earlier)
            )
            {
                Tell(
                    seen,
                    man.Place.Before,
                    man.Place.Jump,
                    $"{man.Name} hops {Length(man.Place.LastStep.Length())}, {man.Doing}"
                );
            }
        }
    }
}
