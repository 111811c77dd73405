using Engine.Interface;

namespace Strikora.Tests.Match;

public sealed class ClockTests
{
    readonly GameTime clock;
    readonly Label minutes = new(default, Role.Number, 10, "");
    readonly Label seconds = new(default, Role.Number, 10, "");
    readonly Label extra = new(default, Role.Number, 10, "");

    public ClockTests()
    {
        clock = new SceneObject("clock").Add(
            new GameTime
            {
                minutes = minutes,
                seconds = seconds,
                extraTimeField = extra,
                timeCanvas = new(default),
                rect = new(default),
                bg = new(default),
            }
        );
    }

    /// <summary>Runs frames until the condition holds, and returns the seconds that have passed.</summary>
    static float Run(Func<bool> until)
    {
        int frames = 0;
        for (; !until(); frames++)
        {
            World.Frame(1 / 60f);
        }
        return frames / 60f;
    }

    string Shown => $"{minutes.Text}:{seconds.Text}{(extra.Shown ? extra.Text : "")}";

    [Theory, InlineData(0, 62.7f), InlineData(4, 313.3f)]
    public void A_half_takes_its_time_and_shows_what_was_added(int length, float half)
    {
        clock.Setup(length);
        clock.StartPlaying();
        float first = Run(() => clock.GameMinutes == 45);
        Assert.Equal("45:00+1'", Shown);
        Assert.Equal(half, first + Run(() => clock.IsHalfTime), 1f);
        Assert.Equal("45:00+1'", Shown);
        clock.SetHalfTime();
        Assert.Equal(("45:00", false), (Shown, clock.ShouldFinish));
        Run(() => clock.IsFullTime);
        Assert.Equal("90:00+3'", Shown);
    }

    [Fact]
    public void A_stoppage_costs_no_time()
    {
        clock.Setup(0);
        clock.StartPlaying();
        Run(() => clock.GameMinutes == 10);
        clock.PausePlaying();
        for (int i = 0; i < 600; i++)
        {
            World.Frame(1 / 60f);
        }
        clock.StartPlaying();
        Run(() => clock.GameMinutes > 10 || seconds.Text != "00");
        Assert.Equal(10, clock.GameMinutes);
    }

    [
        Theory,
        InlineData(0, false, false),
        InlineData(44, false, false),
        InlineData(45, true, false),
        InlineData(60, true, false),
        InlineData(90, true, true)
    ]
    public void A_scripted_match_begins_at_its_minute(int minute, bool secondHalf, bool over)
    {
        clock.SetGameTime(minute, 0);
        Assert.Equal(
            (minute.ToString("00", CultureInfo.InvariantCulture), secondHalf, over),
            (minutes.Text, clock.IsSecondHalf, clock.ShouldFinish)
        );
    }
}
