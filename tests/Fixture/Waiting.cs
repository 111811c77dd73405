using System.Runtime.CompilerServices;

namespace Strikora.Tests;

/// <summary>A wait with a limit, for tests of single parts that need no <see cref="GameDriver"/>.</summary>
static class Waiting
{
    const int MaxFrames = 30_000;

    /// <summary>Runs frames until the condition holds, and leaves other threads time meanwhile.</summary>
    public static void Until(
        Func<bool> condition,
        [CallerArgumentExpression(nameof(condition))] string conditionText = ""
    )
    {
        for (int frame = 0; !condition(); frame++)
        {
            Assert.True(frame < MaxFrames, $"Waited in vain: {conditionText}");
            World.RunFrame(GameDriver.FrameSeconds);
            Thread.Sleep(1);
        }
    }
}
