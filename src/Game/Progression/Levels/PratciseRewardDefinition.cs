namespace Strikora.Progression;

/// <summary>A reward that stands between two practices in the list.</summary>
public sealed class PratciseRewardDefinition
{
    public int Id { get; init; }
    public int Position { get; init; }
    public string LogoLocked { get; init; } = "";
    public string LogoUnlocked { get; init; } = "";
    public string LogoDone { get; init; } = "";
    public string Image { get; init; } = "";
}
