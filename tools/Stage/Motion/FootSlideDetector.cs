namespace Strikora.Stage;

/// <summary>Finds players who slide across the grass on their standing foot.</summary>
sealed class FootSlideDetector : PitchDetector
{
    /// <summary>Heights in units up to which the toe and heel joints are on the ground.</summary>
    const float MaxToeHeight = .16f;
    const float MaxHeelHeight = .36f;

    /// <summary>Units per frame that a standing foot may move while it rolls off the ground.</summary>
    const float MaxRollingFootStep = .012f;

    /// <summary>
    /// Movement of a foot in units per frame from which the player was put somewhere else and hasn't slid.
    /// </summary>
    const float MinTeleportDistance = 1;

    /// <summary>
    /// Length in units from which a slide counts: the length of a foot. A shorter one isn't visible from the stands.
    /// </summary>
    const float MinSlideDistance = .8f;

    readonly Dictionary<TrackedPlayer, Slide> currentSlides = [];

    readonly record struct Slide(int Frames, float Distance, Vector3 Position);

    public override string FindingKind => "foot-slides";

    public override void Watch(PitchHistory history)
    {
        foreach (var man in history.Players)
        {
            float step = man.TrackedFrames > 3 && !history.IsCutNow ? MeasureStandingFootStep(man) : 0;
            if (step is > MaxRollingFootStep and < MinTeleportDistance)
            {
                var before = currentSlides.GetValueOrDefault(man);
                currentSlides[man] = new(before.Frames + 1, before.Distance + step, man.Position.Now);
            }
            else if (currentSlides.Remove(man, out var slide))
            {
                JudgeSlide(history, man, slide);
            }
        }
    }

    /// <summary>
    /// Units that the standing foot moved in this frame. If both feet are down, the slower one counts, since the other
    /// may be starting a step. A player in the air has no standing foot.
    /// </summary>
    static float MeasureStandingFootStep(TrackedPlayer player)
    {
        float least = MinTeleportDistance;
        foreach (var (heel, toes) in player.Feet)
        {
            var (now, before) = (player.JointPosition(toes), player.LastJointPosition(toes));
            if (now.Y < MaxToeHeight && before.Y < MaxToeHeight && player.JointPosition(heel).Y < MaxHeelHeight)
            {
                least = MathF.Min(least, (now - before).Flat().Length());
            }
        }
        return least;
    }

    void JudgeSlide(PitchHistory history, TrackedPlayer player, Slide slide)
    {
        if (slide.Distance > MinSlideDistance && PitchHistory.IsInPicture(slide.Position) && IsNew(player, history))
        {
            Report(
                history,
                slide.Position,
                slide.Distance,
                $"{player.Name} slides {FormatCentimetres(slide.Distance)} on the standing foot, {player.StateNames}",
                slide.Frames
            );
        }
    }
}
