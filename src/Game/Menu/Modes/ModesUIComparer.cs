namespace Strikora.Menu;

/// <summary>Sorts completed modes behind the others.</summary>
public sealed class ModesUIComparer(Func<GameModeType, bool> isComplete) : IComparer<CareerMode>
{
    static readonly GameModeType[] defaultOrder =
    [
        GameModeType.DailyChallenges,
        GameModeType.LOC,
        GameModeType.Euro,
        GameModeType.Copa,
        GameModeType.Tournament,
        GameModeType.Season,
        GameModeType.Career_Basics,
    ];

    public int Compare(CareerMode? x, CareerMode? y)
    {
        bool a = isComplete(x!.type);
        bool b = isComplete(y!.type);
        return a != b ? a.CompareTo(b) : DefaultIndexOf(x).CompareTo(DefaultIndexOf(y));
    }

    static int DefaultIndexOf(CareerMode mode) => Math.Max(0, Array.IndexOf(defaultOrder, mode.type));
}
