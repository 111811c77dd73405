namespace Strikora.Control;

/// <summary>The layers of a footballer's state machine.</summary>
static class FigureLayer
{
    public const int Base = 0;
    public const int WithBall = 1;
    public const int WithoutBall = 2;
    public const int Keeper = 3;
}
