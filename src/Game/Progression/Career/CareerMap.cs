namespace Strikora.Progression;

/// <summary>The positions of the career's nodes on its map.</summary>
public sealed record CareerMap(MapPlace[] Levels)
{
    public static CareerMap Load() => Definitions.Require<CareerMap>("careerMap");
}
