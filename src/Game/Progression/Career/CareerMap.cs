namespace Strikora.Progression;

/// <summary>The positions of the career's nodes on its map.</summary>
public sealed record CareerMap(MapGridPosition[] Levels)
{
    public static CareerMap Load() => DefinitionFiles.LoadRequired<CareerMap>("careerMap");
}
