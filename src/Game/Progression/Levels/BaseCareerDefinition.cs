namespace Strikora.Progression;

/// <summary>A level on one of the maps, as the data gives it.</summary>
public class BaseCareerDefinition : BaseDatabaseDefinition
{
    /// <summary>The practice that this level runs; 0 for none.</summary>
    public int PratciseId { get; init; }
    public string Title { get; init; } = "";
    public bool IsLocalized { get; init; }
    public int StadiumId { get; init; }

    public virtual string LocalizedTitle => "";
    public virtual string LocalizedLongDescription => "";

    /// <summary>A text by its own key or, without one, by the key that belongs to this level's number.</summary>
    protected string Text(string own, string numberedKey, int number) =>
        IsLocalized
            ? Loc.Get(own != "" ? own : string.Format(CultureInfo.InvariantCulture, numberedKey, number))
            : own.ToUpperInvariant();

    protected string LongText(string numberedKey, int number) =>
        IsLocalized ? Loc.Get(string.Format(CultureInfo.InvariantCulture, numberedKey, number)) : "";
}
