namespace Engine.Animation;

/// <summary>
/// Finds the frames of a clip in which a foot stands on the ground: the foot is low, and hardly moves over the ground.
/// </summary>
sealed class Footing(Skeleton skeleton, float scale)
{
    // Height of the toes in metres, and speed in metres per second, up to which a foot counts as standing.
    const float Low = .05f;
    const float Slow = .6f;

    readonly int[] toes = skeleton.IsBody ? [skeleton["toes.L"], skeleton["toes.R"]] : [];

    /// <summary>
    /// Returns two values for each frame: whether the left foot stands, and whether the right foot does.
    /// </summary>
    /// <param name="pace">
    /// Metres per second at which the figure moves while it plays a clip without root motion.
    /// </param>
    public bool[] Of(Clip clip, float pace)
    {
        int frames = clip.Hips.Length;
        var stands = new bool[frames * toes.Length];
        float seconds = clip.Length / (frames - 1);
        float fastest = Slow * seconds;
        float runsOn = clip.Path == null ? pace * seconds : 0;
        for (int side = 0; side < toes.Length; side++)
        {
            var place = Toes(clip, 0, side);
            bool comesSlowly = true;
            for (int i = 0; i < frames; i++)
            {
                bool goesSlowly = true;
                var next = place;
                if (i < frames - 1)
                {
                    next = Toes(clip, i + 1, side);
                    var step = clip.Travel(i / (frames - 1f), (i + 1) / (frames - 1f));
                    var ground = new Vector3(-step.Right, 0, step.Forward) / scale + new Vector3(0, 0, runsOn);
                    var moved = Vector3.Transform(next, Maths.Yaw(-step.Yaw)) + ground - place;
                    goesSlowly = moved.Flat().Length() < fastest;
                }
                stands[i * toes.Length + side] = place.Y < Low && comesSlowly && goesSlowly;
                (place, comesSlowly) = (next, goesSlowly);
            }
        }
        return stands;
    }

    Vector3 Toes(Clip clip, int frame, int side)
    {
        var place = skeleton.Offsets[toes[side]];
        for (int bone = skeleton.Parents[toes[side]]; bone >= 0; bone = skeleton.Parents[bone])
        {
            place = Vector3.Transform(place, clip.Turns[frame * skeleton.Count + bone]) + skeleton.Offsets[bone];
            if (bone == Skeleton.HipsBone)
            {
                place += clip.Hips[frame];
            }
        }
        return place;
    }
}
