namespace Strikora.Progression;

/// <summary>Where the stops of the career lie on its map.</summary>
public sealed record CareerMap(MapPlace[] Levels)
{
    public static CareerMap Load() => Definitions.Require<CareerMap>("careerMap");
}
