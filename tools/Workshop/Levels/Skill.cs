namespace Strikora.Workshop;

/// <summary>How well a bot plays.</summary>
/// <param name="Reaction">Seconds by which he sees things late.</param>
/// <param name="AimError">Degrees by which his aim is off, as a standard deviation.</param>
/// <param name="ReleaseError">Seconds by which he lets a button go too early or too late, likewise.</param>
/// <param name="Means">On keys his stick knows eight ways; on a gamepad it is free.</param>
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

    /// <summary>Only taps through the banners.</summary>
    public static readonly Skill Idle = Beginner with { Name = "idle" };

    public static readonly Skill[] All = [Beginner, Fair, Good, Idle];
}
