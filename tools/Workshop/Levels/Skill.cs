namespace Strikora.Workshop;

/// <summary>How well a bot plays.</summary>
/// <param name="Reaction">Delay in seconds with which the bot sees things.</param>
/// <param name="AimError">Standard deviation of the bot's aim, in degrees.</param>
/// <param name="ReleaseError">Standard deviation, in seconds, of the moment at which the bot releases a button.</param>
/// <param name="Means">
/// What the bot plays with. On the keyboard the stick has eight directions, on a gamepad any direction.
/// </param>
public sealed record Skill(
    string Name,
    float Reaction,
    float AimError,
    float ReleaseError,
    InputMeans Means,
    bool Sprints
)
{
    public static readonly Skill Beginner = new("beginner", .45f, 4, .1f, InputMeans.Keys, Sprints: false);
    public static readonly Skill Fair = new("fair", .3f, 2, .06f, InputMeans.Keys, Sprints: true);
    public static readonly Skill Good = new("good", .18f, 1, .03f, InputMeans.Gamepad, Sprints: true);

    /// <summary>Does nothing but tap through the banners.</summary>
    public static readonly Skill Idle = Beginner with { Name = "idle" };

    public static readonly Skill[] All = [Beginner, Fair, Good, Idle];
}
