using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Workshop;

/// <summary>A level's stop on the map of the level browser, which is never locked.</summary>
sealed class LevelsDebugNode : MapNode
{
    const float BallSize = 118;

    readonly SpinningBall spinningBall = new();

    public LevelsDebugNode(Vector2 middle)
        : base(middle, Colours.DailyChallenge) => State = NodeState.Open;

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        spinningBall.Advance(seconds);
    }

    protected override void DrawSymbol(Brush brush, Vector2 middle) => spinningBall.DrawBall(brush, middle, BallSize);
}
