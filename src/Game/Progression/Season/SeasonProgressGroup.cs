namespace Strikora.Progression;

/// <summary>A group as the screens name it.</summary>
public static class SeasonProgressGroup
{
    /// <summary>A for 1.</summary>
    public static string GroupNumToName(int num) => ((char)('A' + num - 1)).ToString();
    public static string GroupNumToFullName(int num) => $"{Loc.Get("tournament_group", "Not Translated")} {GroupNumToName(num)}";
}
