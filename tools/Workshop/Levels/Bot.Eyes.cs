namespace Strikora.Workshop;

// What the bot sees: moving objects late, by its reaction time. Only the position of its own player is known at once.
partial class Bot
{
    const int FramesForSpeed = 6;

    readonly Dictionary<Transform, List<Vector3>> trails = [];

    int FramesLate => (int)(Skill.Reaction / GameDriver.FrameSeconds);

    /// <summary>Returns the horizontal distance between two positions in units.</summary>
    protected static float Distance(Vector3 a, Vector3 b) => (a - b).Flat().Length();

    /// <summary>
    /// Returns where an object was one reaction time ago. The first call for an object starts recording its positions.
    /// </summary>
    protected Vector3 Seen(Transform thing) => Recall(thing, FramesLate);

    protected Vector3 SeenVelocity(Transform thing) =>
        (Seen(thing) - Recall(thing, FramesLate + FramesForSpeed)) / (FramesForSpeed * GameDriver.FrameSeconds);

    /// <summary>
    /// Returns where the bot expects an object to be after some seconds if its velocity stays the same.
    /// </summary>
    protected Vector3 Expected(Transform thing, float seconds = 0) =>
        Seen(thing) + SeenVelocity(thing) * (Skill.Reaction + seconds);

    /// <summary>
    /// Whether the bot has recorded these objects long enough to know how they move. The first call starts recording
    /// them.
    /// </summary>
    protected bool HasWatched(params Transform[] things)
    {
        Array.ForEach(things, thing => Seen(thing));
        return things.All(thing => trails[thing].Count > FramesLate + FramesForSpeed);
    }

    /// <summary>
    /// Returns where an object is that moves to and fro between -reach and +reach, given where it would be if it had
    /// never turned back.
    /// </summary>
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
