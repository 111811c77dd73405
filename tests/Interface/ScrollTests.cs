using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Tests.Interface;

/// <summary>Scrolls a long list by finger, mouse wheel, keys and stick.</summary>
public class ScrollTests : ScreenTest
{
    const float RowHeight = 100;

    readonly ScrollView list;
    readonly Button[] rows;
    readonly Func<int> clicks;

    public ScrollTests()
    {
        list = canvas.Add(new ScrollView(Place.TopLeft(0, 0, 800, 600), new(0, 60 * RowHeight)));
        rows =
        [
            .. Enumerable
                .Range(0, 60)
                .Select(i => list.Content.Add(new Button(Place.TopLeft(0, i * RowHeight, 800, RowHeight), $"{i}"))),
        ];
        var all = rows.Select(Clicks).ToArray();
        clicks = () => all.Sum(one => one());
    }

    /// <summary>Vertical position of the list's content on the screen, in pixels.</summary>
    float Seen => Vector2.Transform(default, list.Content.World).Y * canvas.Scale;

    /// <summary>Runs frames and returns by how many pixels the content moves in each.</summary>
    float[] Steps(int frames)
    {
        var steps = new float[frames];
        for (int i = 0; i < frames; i++)
        {
            float before = Seen;
            Frames();
            steps[i] = Seen - before;
        }
        return steps;
    }

    void Throw(float pixelsASecond, float step = Step)
    {
        float at = 280;
        player.Touch(new(100, at));
        World.Frame(step);
        for (float time = 0; time < .1f; time += step)
        {
            at += pixelsASecond * step;
            player.Touch(new(100, at));
            World.Frame(step);
        }
        player.Lift();
    }

    /// <summary>Happens in the trophy room when the player presses Down as soon as it opens.</summary>
    [Fact]
    public void The_focus_on_a_row_that_still_slides_in_leaves_the_list_where_the_row_will_be()
    {
        rows[1].Place = rows[1].Place with { Position = rows[1].Place.Position + new Vector2(0, 1500) };
        rows[1].WayLeft = new(0, -1500);
        Stage.Main.Focus.Set(rows[1]);
        Frames(60);
        Assert.Equal(0, list.Offset.Y);
    }

    [Fact]
    public void A_list_goes_where_the_finger_goes()
    {
        list.Offset = new(0, 1000);
        float grip = Seen - 200;
        foreach (float y in new[] { 200, 199, 197, 192, 180, 120, 121, 240 })
        {
            player.Touch(new(100, y));
            Frames();
            Assert.Equal(grip + y, Seen, .01f);
        }
    }

    [Fact]
    public void A_trembling_finger_still_clicks_and_throws_nothing()
    {
        list.Offset = new(0, 1000);
        Drag((100, 200), (102, 205), (99, 198));
        Assert.Equal(1, clicks());
        Assert.All(Steps(10), step => Assert.Equal(0, step));
    }

    [Fact]
    public void A_thrown_list_keeps_its_speed_in_fast_and_slow_frames()
    {
        const float Speed = 900;
        float fast = WayOfThrow(1 / 60f);
        float slow = WayOfThrow(1 / 30f);
        Assert.InRange(slow / fast, .93f, 1.07f);

        float WayOfThrow(float frame)
        {
            list.Offset = new(0, 3000);
            Throw(Speed, frame);
            float before = Seen;
            World.Frame(frame);
            Assert.InRange((Seen - before) / frame, .8f * Speed, Speed);
            Frames(180);
            return Seen - before;
        }
    }

    [Fact]
    public void A_press_on_a_flying_list_only_stops_it()
    {
        list.Offset = new(0, 3000);
        Throw(900);
        Frames(2);
        player.Touch(new(100, 100));
        Frames();
        Assert.All(Steps(20), step => Assert.Equal(0, step));
        player.Lift();
        Assert.All(Steps(20), step => Assert.Equal(0, step));
        Assert.Equal(0, clicks());
        Click(100, 100);
        Assert.Equal(1, clicks());
    }

    [Fact]
    public void A_press_on_a_list_that_has_all_but_stopped_counts()
    {
        const float HardlySeen = 90;
        list.Offset = new(0, 3000);
        Throw(900);
        while (Steps(1)[0] > HardlySeen * canvas.Scale * Step) { }
        Click(100, 100);
        Assert.Equal(1, clicks());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Ends_give_way_and_spring_back(bool thrown)
    {
        if (thrown)
        {
            list.Offset = new(0, 100);
            Throw(1500);
        }
        else
        {
            Drag((100, 50), (100, 150), (100, 250));
        }
        float before = Seen;
        float most = before;
        for (int i = 0; i < 60; i++)
        {
            Frames();
            Assert.InRange(Seen - before, -20, 26);
            before = Seen;
            most = Math.Max(most, before);
        }
        Assert.InRange(most, 10, 75);
        Assert.Equal(0, Seen);
    }

    [Theory]
    [InlineData(InputMeans.Pointer)]
    [InlineData(InputMeans.Keys)]
    [InlineData(InputMeans.Gamepad)]
    public void A_list_glides_with_wheel_held_key_and_stick(InputMeans means)
    {
        Stage.Main.Focus.Set(rows[0]);
        Frames(60);
        var steps = new List<float>();
        for (int i = 0; i < 12; i++)
        {
            switch (means)
            {
                case InputMeans.Pointer:
                    player.Move(new(100, 100));
                    player.Turn(-1);
                    break;
                case InputMeans.Keys:
                    player.Press(Key.Down);
                    break;
                default:
                    player.Stick(0, -1);
                    break;
            }
            steps.AddRange(Steps(8));
        }
        var moving = steps.SkipWhile(step => step == 0).Skip(16).ToArray();
        Assert.True(moving.Length > 20);
        Assert.InRange(moving.Min() / moving.Max(), 1, 1.3f); // the speed doesn't change from row to row
    }
}
