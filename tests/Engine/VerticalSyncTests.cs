using Engine.Desktop;
using Engine.Drawing;

namespace Strikora.Tests.Engine;

/// <summary>Draws with simulated screens and computers. Nothing waits in these tests.</summary>
public sealed class VerticalSyncTests : IDisposable
{
    readonly Display realDisplay = Display.Current;

    public void Dispose() => Display.Current = realDisplay;

    /// <param name="canShowLateAtOnce">Whether the driver can show late pictures without waiting.</param>
    /// <param name="maxUneven">
    /// Maximum fraction of the pictures that are shown for more or fewer refreshes than the one before.
    /// </param>
    [Theory]
    [InlineData(59.94, 10, true, 59.82, .005)]
    [InlineData(60, 10, true, 59.88, .005)]
    [InlineData(60, 10, false, 59.88, .005)]
    [InlineData(119.88, 10, true, 59.88, .005)]
    [InlineData(240, 10, true, 59.97, .005)]
    [InlineData(75, 10, true, 60, 1)]
    [InlineData(144, 10, true, 60, 1)]
    [InlineData(0, 10, true, 60, 1)]
    [InlineData(60, 18, true, 55.5, 1)]
    [InlineData(60, 18, false, 55.5, 1)]
    [InlineData(119.88, 18, true, 55.5, 1)]
    public void Pictures_are_even_where_the_screen_allows_it_and_never_fewer(
        double refreshRate,
        double frameMilliseconds,
        bool canShowLateAtOnce,
        double expectedFrameRate,
        double maxUneven
    )
    {
        var display = new SimulatedDisplay(refreshRate, canShowLateAtOnce);
        Display.Current = display;
        Play(display, new(), frameMilliseconds, untilSecond: 62);
        // The first two seconds may be slow, since the game has to notice that the computer is.
        var shown = display.ShownAt.Where(time => time is >= 2 and < 62).ToArray();
        Assert.Equal(expectedFrameRate, shown.Length / 60.0, .2);
        var lengths = shown.Zip(shown.Skip(1), (one, next) => next - one).ToArray();
        double uneven = lengths.Count(length => Math.Abs(length - lengths[0]) > .001) / (double)lengths.Length;
        Assert.InRange(uneven, 0, maxUneven);
    }

    [Fact]
    public void After_a_slow_moment_the_game_waits_for_the_screen_again()
    {
        var display = new SimulatedDisplay(60, canShowLateAtOnce: true);
        Display.Current = display;
        var sync = new VerticalSync();
        Play(display, sync, frameMilliseconds: 25, untilSecond: 3);
        Assert.Equal(-1, display.SwapInterval);
        Play(display, sync, frameMilliseconds: 10, untilSecond: 10);
        Assert.Equal(1, display.SwapInterval);
    }

    static void Play(SimulatedDisplay display, VerticalSync sync, double frameMilliseconds, double untilSecond)
    {
        double due = display.Seconds;
        double lastStart = display.Seconds;
        while (display.Seconds < untilSecond)
        {
            double wanted = 1 / sync.ChooseFrameRate(60, isPossible: true);
            due = Math.Max(due + wanted, display.Seconds - wanted / 4);
            display.Seconds = Math.Max(display.Seconds, due);
            sync.AddFrame(display.Seconds - lastStart, wanted);
            lastStart = display.Seconds;
            display.Seconds += frameMilliseconds / 1000;
            display.Present();
        }
    }

    [Fact]
    public void A_hidden_window_never_waits_for_the_screen()
    {
        var display = new SimulatedDisplay(60, canShowLateAtOnce: true);
        Display.Current = display;
        var sync = new VerticalSync();
        sync.ChooseFrameRate(60, isPossible: true);
        Assert.Equal(1, display.SwapInterval);
        Assert.Equal(60, sync.ChooseFrameRate(60, isPossible: false));
        Assert.Equal(0, display.SwapInterval);
    }

    /// <summary>A screen whose driver waits in each call until the picture is shown.</summary>
    sealed class SimulatedDisplay(double refreshRate, bool canShowLateAtOnce) : Display
    {
        long lastRefresh;

        public double Seconds { get; set; }
        public int SwapInterval { get; private set; }
        public List<double> ShownAt { get; } = [];
        public override double RefreshRate => refreshRate;

        public override bool SetSwapInterval(int refreshes)
        {
            if (refreshes < 0 && !canShowLateAtOnce)
            {
                return false;
            }
            SwapInterval = refreshes;
            return true;
        }

        public override void Present()
        {
            long now = (long)(Seconds * refreshRate);
            if (SwapInterval > 0 || (SwapInterval < 0 && now < lastRefresh - SwapInterval))
            {
                now = Math.Max(now + 1, lastRefresh + Math.Abs(SwapInterval));
                Seconds = now / refreshRate;
            }
            lastRefresh = now;
            ShownAt.Add(Seconds);
        }
    }
}
