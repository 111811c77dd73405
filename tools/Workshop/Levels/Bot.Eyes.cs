namespace Strikora.Workshop;

// What the bot sees. It notices the movement of objects only after its reaction time, but always knows the position of its
// own player.
partial class Bot
{
    const int FramesToMeasureVelocity = 6;

    readonly Dictionary<Transform, List<Vector3>> recordedPositions = [];

    int ReactionFrames => (int)(Skill.ReactionSeconds / GameDriver.FrameSeconds);

    /// <summary>Returns the horizontal distance between two positions in units.</summary>
    protected static float Distance(Vector3 a, Vector3 b) => (a - b).Flat().Length();

    /// <summary>
    /// Returns where an object was one reaction time ago. The first call for an object starts recording its positions.
    /// </summary>
    protected Vector3 SeenPosition(Transform thing) => RecallPosition(thing, ReactionFrames);

    protected Vector3 SeenVelocity(Transform thing) =>
        (SeenPosition(thing) - RecallPosition(thing, ReactionFrames + FramesToMeasureVelocity))
        / (FramesToMeasureVelocity * GameDriver.FrameSeconds);

    /// <summary>Returns where the bot expects an object to be after some seconds if its velocity stays the same.</summary>
    protected Vector3 ExpectedPosition(Transform thing, float seconds = 0) =>
        SeenPosition(thing) + SeenVelocity(thing) * (Skill.ReactionSeconds + seconds);

    /// <summary>
    /// Whether the bot has recorded these objects long enough to know how they move. The first call starts recording
    /// them.
    /// </summary>
    protected bool HasWatched(params Transform[] things)
    {
        Array.ForEach(things, thing => SeenPosition(thing));
        return things.All(thing => recordedPositions[thing].Count > ReactionFrames + FramesToMeasureVelocity);
    }

    /// <summary>
    /// Turns the position that an object would reach in a straight line into its position when moving back and forth between
    /// -maxOffset and +maxOffset.
    /// </summary>
    protected static float ReflectAtEnds(float unreflected, float maxOffset) =>
        Maths.PingPong(unreflected + maxOffset, 2 * maxOffset) - maxOffset;

    Vector3 RecallPosition(Transform thing, int framesAgo)
    {
        if (!recordedPositions.TryGetValue(thing, out var trail))
        {
            trail = [thing.Position];
            recordedPositions[thing] = trail;
        }
        return trail[Math.Max(0, trail.Count - 1 - framesAgo)];
    }

    void RecordPositions()
    {
        foreach (var (thing, trail) in recordedPositions)
        {
            trail.Add(thing.Position);
        }
    }
}
