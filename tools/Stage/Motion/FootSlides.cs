namespace Strikora.Stage;

/// <summary>Finds players who slide across the grass on their standing foot.</summary>
sealed class FootSlides : PitchJudge
{
    /// <summary>Heights in units up to which the toe and heel joints are on the ground.</summary>
    const float ToesDown = .16f;
    const float HeelDown = .36f;

    /// <summary>Units per frame that a standing foot may move while it rolls off the ground.</summary>
    const float Rolls = .012f;

    /// <summary>Units per frame from which the player was put there and hasn't slid.</summary>
    const float Placed = 1;

    /// <summary>
    /// Length in units from which a slide counts: the length of a foot. A shorter one isn't visible from the stands.
    /// </summary>
    const float Limit = .8f;

    readonly Dictionary<Man, Slide> sliding = [];

    readonly record struct Slide(int Frames, float Way, Vector3 Place);

    public override string Kind => "foot-slides";

    public override void Watch(Footage seen)
    {
        foreach (var man in seen.Men)
        {
            float step = man.Frames > 3 && !seen.IsCut ? StepOfStandingFoot(man) : 0;
            if (step is > Rolls and < Placed)
            {
                var before = sliding.GetValueOrDefault(man);
                sliding[man] = new(before.Frames + 1, before.Way + step, man.Place.Now);
            }
            else if (sliding.Remove(man, out var slide))
            {
                Judge(seen, man, slide);
            }
        }
    }

    /// <summary>
    /// Units that the standing foot moved in this frame. If both feet are down, the slower one counts, since the other
    /// may be starting a step. A player in the air has no standing foot.
    /// </summary>
    static float StepOfStandingFoot(Man man)
    {
        float least = Placed;
        foreach (var (heel, toes) in man.Feet)
        {
            var (now, before) = (man.Joint(toes), man.JointBefore(toes));
            if (now.Y < ToesDown && before.Y < ToesDown && man.Joint(heel).Y < HeelDown)
            {
                least = MathF.Min(least, (now - before).Flat().Length());
            }
        }
        return least;
    }

    void Judge(Footage seen, Man man, Slide slide)
    {
        if (slide.Way > Limit && Footage.Shows(slide.Place) && Begins(man, seen))
        {
            Tell(
                seen,
                slide.Place,
                slide.Way,
                $"{man.Name} slides {Length(slide.Way)} on the standing foot, {man.Doing}",
                slide.Frames
            );
        }
    }
}
