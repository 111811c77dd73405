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
    public static Clip WithEventHandlers(this Clip clip, string eventName, params string[] handlers)
    {
        float time = clip.Events.First(e => e.Name == eventName).Time;
        return new()
        {
            Name = clip.Name,
            Length = clip.Length,
            Loops = clip.Loops,
            Rotations = clip.Rotations,
            HipsOffsets = clip.HipsOffsets,
            RootPositions = clip.RootPositions,
            Heading = clip.Heading,
            AnchorPositions = clip.AnchorPositions,
            Events = [.. handlers.Select(handler => new ClipEvent(handler, Maths.Hash(handler), time, 0))],
        };
    }
}
