namespace Strikora.Stage;

/// <summary>Somebody stands elsewhere all at once.</summary>
sealed class Hops : PitchJudge
{
    /// <summary>As far as he sprints in a frame, on top of what he goes in those around it.</summary>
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
