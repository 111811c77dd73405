namespace Strikora.Match;

public static class FieldSides
{
    public static FieldSide Opposite(this FieldSide side) => side == FieldSide.Left ? FieldSide.Right : FieldSide.Left;
}
