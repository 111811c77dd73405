using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>
/// Lets older controllers use the game's clips, whose events have other names than the older controllers handle.
/// </summary>
static class ClipEvents
{
    /// <summary>
    /// Copies a clip, but with events that call only these handlers, all at the time of one event of the original.
    /// </summary>
    public static Clip Calling(this Clip clip, string moment, params string[] handlers)
    {
        float time = clip.Events.First(e => e.Name == moment).Time;
        return new()
        {
            Name = clip.Name,
            Length = clip.Length,
            Loops = clip.Loops,
            Turns = clip.Turns,
            Hips = clip.Hips,
            Path = clip.Path,
            Heading = clip.Heading,
            Anchor = clip.Anchor,
            Events = [.. handlers.Select(handler => new ClipEvent(handler, Maths.Hash(handler), time, 0))],
        };
    }
}
