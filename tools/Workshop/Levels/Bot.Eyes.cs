namespace Strikora.Workshop;

// What he sees of moving things, he sees late. Where his own figure is he knows.
partial class Bot
{
    const int FramesForSpeed = 6;

    readonly Dictionary<Transform, List<Vector3>> trails = [];

    int FramesLate => (int)(Skill.Reaction / GameDriver.FrameSeconds);

    /// <summary>Over the ground.</summary>
    protected static float Distance(Vector3 a, Vector3 b) => (a - b).Flat().Length();

    /// <summary>Where a thing was a reaction ago. He follows it from the first time that he asks.</summary>
    protected Vector3 Seen(Transform thing) => Recall(thing, FramesLate);

    protected Vector3 SeenVelocity(Transform thing) =>
        (Seen(thing) - Recall(thing, FramesLate + FramesForSpeed)) / (FramesForSpeed * GameDriver.FrameSeconds);

    /// <summary>Where he expects a thing to be so many seconds from now, if it keeps its way.</summary>
    protected Vector3 Expected(Transform thing, float seconds = 0) =>
        Seen(thing) + SeenVelocity(thing) * (Skill.Reaction + seconds);

    /// <summary>He has followed these things for long enough to tell how they move.</summary>
    protected bool HasWatched(params Transform[] things)
    {
        Array.ForEach(things, thing => Seen(thing));
        return things.All(thing => trails[thing].Count > FramesLate + FramesForSpeed);
    }

    /// <summary>Where something that turns round at both ends is, when it would have gone straight on to here.</summary>
    protected static float Swing(float straightOn, float reach) =>
        Maths.PingPong(straightOn + reach, 2 * reach) - reach;

    Vector3 Recall(Transform thing, int framesAgo)
    {
        if (!trails.TryGetValue(thing, out var trail))
        {
            trail = [thing.Position];
            trails[thing] = trail;
        }
        return trail[Math.Max(0, trail.Count - 1 - framesAgo)];
    }

    void Look()
    {
        foreach (var (thing, trail) in trails)
        {
            trail.Add(thing.Position);
        }
    }
}
