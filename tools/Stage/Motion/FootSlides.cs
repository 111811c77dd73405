namespace Strikora.Stage;

/// <summary>A foot that stands on the grass is pushed across it.</summary>
sealed class FootSlides : PitchJudge
{
    /// <summary>Sole and heel are down when their joints are so low.</summary>
    const float ToesDown = .16f;
    const float HeelDown = .36f;

    /// <summary>In units a frame. A foot that rolls off moves so little.</summary>
    const float Rolls = .012f;

    /// <summary>A foot's length.</summary>
    const float Limit = .8f;

    readonly Dictionary<(Man, int), (int Frames, float Way)> sliding = [];

    public override string Kind => "foot-slides";

    public override void Watch(Footage seen)
    {
        foreach (var man in seen.Men)
        {
            for (int foot = 0; foot < man.Feet.Length; foot++)
            {
                var (heel, toes) = man.Feet[foot];
                float step = (man.Joint(toes) - man.JointBefore(toes)).Flat().Length();
                bool stands =
                    man.Frames > 3
                    && !seen.IsCut
                    && man.Joint(toes).Y < ToesDown
                    && man.JointBefore(toes).Y < ToesDown
                    && man.Joint(heel).Y < HeelDown
                    && step < 1;
                var (frames, way) = sliding.GetValueOrDefault((man, foot));
                if (stands && step > Rolls)
                {
                    sliding[(man, foot)] = (frames + 1, way + step);
                    continue;
                }
                if (way > Limit && Footage.Shows(man.Place.Now))
                {
                    Tell(
                        seen,
                        man.Place.Now,
                        way,
                        $"{man.Name} slides {Length(way)} on a standing foot, {man.Doing}",
                        frames
                    );
                }
                sliding.Remove((man, foot));
            }
        }
    }
}
