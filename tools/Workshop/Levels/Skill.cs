namespace Strikora.Workshop;

/// <summary>How well a bot plays.</summary>
/// <param name="ReactionSeconds">Delay in seconds with which the bot sees things.</param>
/// <param name="AimErrorDegrees">Standard deviation of the bot's aim, in degrees.</param>
/// <param name="ReleaseErrorSeconds">Standard deviation, in seconds, of the moment at which the bot releases a button.</param>
/// <param name="UsedDevice">
/// What the bot plays with. On the keyboard the stick has eight directions, on a gamepad any direction.
/// </param>
public sealed record Skill(
    string Name,
    float ReactionSeconds,
    float AimErrorDegrees,
    float ReleaseErrorSeconds,
    InputDevice UsedDevice,
    bool CanSprint
)
{
    public static readonly Skill Beginner = new("beginner", .45f, 4, .1f, InputDevice.Keys, CanSprint: false);
    public static readonly Skill Fair = new("fair", .3f, 2, .06f, InputDevice.Keys, CanSprint: true);
    public static readonly Skill Good = new("good", .18f, 1, .03f, InputDevice.Gamepad, CanSprint: true);

    /// <summary>Skill of a bot that only taps through the banners.</summary>
    public static readonly Skill Idle = Beginner with { Name = "idle" };

    public static readonly Skill[] All = [Beginner, Fair, Good, Idle];
}
