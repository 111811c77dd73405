using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>
/// Changes the events of the game's clips for older player controllers, which handle events with other names.
/// </summary>
static class ClipEvents
{
    /// <summary>
    /// Copies a clip and replaces its events. Where the original calls <paramref name="eventName"/>, the copy calls all
    /// these handlers.
    /// </summary>
    public static Clip WithEventHandlers(this Clip clip, string eventName, params string[] handlers)
    {
        float time = clip.Events.First(e => e.Name == eventName).Time;
        return new()
        {
            Name = clip.Name,
            DurationSeconds = clip.DurationSeconds,
            Loops = clip.Loops,
            Rotations = clip.Rotations,
            HipsOffsets = clip.HipsOffsets,
            RootPositions = clip.RootPositions,
            Heading = clip.Heading,
            PropPositions = clip.PropPositions,
            Events = [.. handlers.Select(handler => new ClipEvent(handler, Maths.Hash(handler), time, 0))],
        };
    }
}
