using Engine.Interface;

namespace Strikora.Tests.Match;

public sealed class ClockTests
{
    readonly GameTime clock;
    readonly Label minutes = new(default, TextRole.Number, 10, "");
    readonly Label seconds = new(default, TextRole.Number, 10, "");
    readonly Label extraTimeLabel = new(default, TextRole.Number, 10, "");

    public ClockTests()
    {
        clock = new SceneObject("clock").Add(
            new GameTime
            {
                minutes = minutes,
                seconds = seconds,
                extraTimeField = extraTimeLabel,
                timeCanvas = new(default),
                rect = new(default),
                bg = new(default),
            }
        );
    }

    /// <summary>Runs frames until the condition holds, and returns the seconds that have passed.</summary>
    static float RunUntil(Func<bool> condition)
    {
        int frames = 0;
        for (; !condition(); frames++)
        {
            World.RunFrame(1 / 60f);
        }
        return frames / 60f;
    }

    string ShownTime => $"{minutes.Text}:{seconds.Text}{(extraTimeLabel.Shown ? extraTimeLabel.Text : "")}";

    [Theory, InlineData(0, 62.7f), InlineData(4, 313.3f)]
    public void A_half_lasts_as_long_as_set_and_shows_the_added_time(int lengthSetting, float expectedSeconds)
    {
        clock.Setup(lengthSetting);
        clock.StartPlaying();
        float first = RunUntil(() => clock.GameMinutes == 45);
        Assert.Equal("45:00+1'", ShownTime);
        Assert.Equal(expectedSeconds, first + RunUntil(() => clock.IsHalfTime), 1f);
        Assert.Equal("45:00+1'", ShownTime);
        clock.SetHalfTime();
        Assert.Equal(("45:00", false), (ShownTime, clock.ShouldFinish));
        RunUntil(() => clock.IsFullTime);
        Assert.Equal("90:00+3'", ShownTime);
    }

    [Fact]
    public void The_clock_stands_still_during_a_stoppage()
    {
        clock.Setup(0);
        clock.StartPlaying();
        RunUntil(() => clock.GameMinutes == 10);
        clock.PausePlaying();
        for (int i = 0; i < 600; i++)
        {
            World.RunFrame(1 / 60f);
        }
        clock.StartPlaying();
        RunUntil(() => clock.GameMinutes > 10 || seconds.Text != "00");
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
    public void The_clock_can_begin_at_any_minute(int minute, bool secondHalf, bool isOver)
    {
        clock.SetGameTime(minute, 0);
        Assert.Equal(
            (minute.ToString("00", CultureInfo.InvariantCulture), secondHalf, isOver),
            (minutes.Text, clock.IsSecondHalf, clock.ShouldFinish)
        );
    }
}
