namespace Strikora.Match;

public static class FieldSides
{
    public static FieldSide Opposite(this FieldSide side) => side == FieldSide.Left ? FieldSide.Right : FieldSide.Left;

    /// <summary>The sign of x towards the goal that the team of this half attacks.</summary>
    public static int Forward(this FieldSide side) => side == FieldSide.Left ? 1 : -1;
}
