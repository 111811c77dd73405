namespace Strikora.Progression;

/// <summary>A level or another node on one of the maps, as the data defines it.</summary>
public class BaseCareerDefinition : BaseDatabaseDefinition
{
    /// <summary>Id of the practice that the level runs, or 0.</summary>
    public int PratciseId { get; init; }
    public string Title { get; init; } = "";
    public bool IsLocalized { get; init; }
    public int StadiumId { get; init; }

    public virtual string LocalizedTitle => "";
    public virtual string LocalizedLongDescription => "";

    /// <summary>
    /// Returns the text with the level's own key. If that is empty, the key is <paramref name="numberedKey"/> with the
    /// number inserted.
    /// </summary>
    protected string Text(string ownKey, string numberedKey, int number) =>
        IsLocalized
            ? Loc.Get(ownKey != "" ? ownKey : string.Format(CultureInfo.InvariantCulture, numberedKey, number))
            : ownKey.ToUpperInvariant();

    protected string GetLongDescription(string numberedKey, int number) =>
        IsLocalized ? Loc.Get(string.Format(CultureInfo.InvariantCulture, numberedKey, number)) : "";
}
