namespace Strikora.Match;

public static class FieldSideExtensions
{
    public static FieldSide Opposite(this FieldSide side) => side == FieldSide.Left ? FieldSide.Right : FieldSide.Left;

    /// <summary>Sign of x (1 or -1) in the direction of attack of the team that defends this half.</summary>
    public static int Forward(this FieldSide side) => side == FieldSide.Left ? 1 : -1;
}
