using System.Collections.Concurrent;
using Engine.Interface;

namespace Strikora.Tests.Interface;

public sealed class SpriteCacheTests : IDisposable
{
    const string Crest = "slow-crest";

    static readonly ManualResetEventSlim mayPaint = new();
    static readonly ConcurrentQueue<int> paintedSizes = [];
    readonly bool finishedInNextFrame = BackgroundWork.FinishesInNextFrame;
    readonly Atlas atlas = new(512);
    readonly SpriteCache sprites;

    static SpriteCacheTests() =>
        SpriteCache.RegisterPainter(
            Crest,
            (_, size) =>
            {
                paintedSizes.Enqueue(size);
                mayPaint.Wait();
                return new(size, size);
            }
        );

    public SpriteCacheTests()
    {
        BackgroundWork.FinishesInNextFrame = false;
        sprites = new(atlas);
        sprites.BeginFrame(isWindowResized: true);
        Paint(50);
        sprites.BeginFrame(isWindowResized: false);
    }

    public void Dispose()
    {
        mayPaint.Set();
        BackgroundWork.FinishesInNextFrame = finishedInNextFrame;
    }

    void Paint(int size)
    {
        mayPaint.Set();
        Assert.True(SpinWait.SpinUntil(() => sprites.Picture(Crest, size).Width == size, TimeSpan.FromSeconds(10)));
        mayPaint.Reset();
    }

    [Fact]
    public void A_crest_stays_visible_while_the_window_is_resized()
    {
        // As in a window that becomes so large that it needs a larger atlas.
        atlas.Clear();
        foreach (int size in new[] { 70, 80 })
        {
            sprites.BeginFrame(isWindowResized: true);
            Assert.Equal(50, sprites.Picture(Crest, size).Width);
        }
        sprites.BeginFrame(isWindowResized: false);
        Assert.Equal(50, sprites.Picture(Crest, 80).Width);
        Paint(80);
    }

    /// <summary>Most crests keep their size when the window grows by a few pixels, or only in width.</summary>
    [Fact]
    public void A_crest_that_keeps_its_size_is_painted_only_once_while_the_window_is_resized()
    {
        for (int frame = 0; frame < 5; frame++)
        {
            sprites.BeginFrame(isWindowResized: true);
            Assert.Equal(50, sprites.Picture(Crest, 90).Width);
        }
        mayPaint.Set();
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    sprites.BeginFrame(isWindowResized: true);
                    return sprites.Picture(Crest, 90).Width == 90;
                },
                TimeSpan.FromSeconds(10)
            )
        );
        Assert.Single(paintedSizes, 90);
    }

    [Fact]
    public void A_crest_stays_visible_when_the_atlas_is_emptied()
    {
        atlas.Clear();
        Assert.Equal(50, sprites.Picture(Crest, 50).Width);
    }

    /// <summary>Otherwise, a large crest would be blurred at first whenever a list shows the same crest smaller.</summary>
    [Fact]
    public void A_crest_appears_sharp_on_a_new_screen() => Assert.Equal(0, sprites.Picture(Crest, 100).Width);
}
