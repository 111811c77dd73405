namespace Strikora.Match;

public static class FieldSideExtensions
{
    public static FieldSide Opposite(this FieldSide side) => side == FieldSide.Left ? FieldSide.Right : FieldSide.Left;

    /// <summary>Direction along x (1 or -1) in which the team that defends this half attacks.</summary>
    public static int Forward(this FieldSide side) => side == FieldSide.Left ? 1 : -1;
}
