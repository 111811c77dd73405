using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Tests.Interface;

public class ScrollTests : ScreenTest
{
    const float RowHeight = 100;

    readonly ScrollView list;
    readonly Button[] rows;
    readonly Func<int> clickCount;

    public ScrollTests()
    {
        list = canvas.Add(new ScrollView(Place.TopLeft(0, 0, 800, 600), new(0, 60 * RowHeight)));
        rows =
        [
            .. Enumerable
                .Range(0, 60)
                .Select(i => list.Content.Add(new Button(Place.TopLeft(0, i * RowHeight, 800, RowHeight), $"{i}"))),
        ];
        var all = rows.Select(CountClicks).ToArray();
        clickCount = () => all.Sum(one => one());
    }

    /// <summary>Vertical position of the list's content on the screen, in pixels.</summary>
    float ContentPixelY => Vector2.Transform(default, list.Content.LocalToCanvas).Y * canvas.PixelsPerUnit;

    /// <summary>Runs frames and returns by how many pixels the content moves in each.</summary>
    float[] MeasureMovement(int frames)
    {
        var steps = new float[frames];
        for (int i = 0; i < frames; i++)
        {
            float before = ContentPixelY;
            RunFrames();
            steps[i] = ContentPixelY - before;
        }
        return steps;
    }

    void Throw(float pixelsASecond, float frameSeconds = FrameSeconds)
    {
        float pixelY = 280;
        player.Touch(new(100, pixelY));
        World.RunFrame(frameSeconds);
        for (float time = 0; time < .1f; time += frameSeconds)
        {
            pixelY += pixelsASecond * frameSeconds;
            player.Touch(new(100, pixelY));
            World.RunFrame(frameSeconds);
        }
        player.Lift();
    }

    /// <summary>In the trophy room, a player may press Down while the rows still slide in.</summary>
    [Fact]
    public void Focusing_a_row_that_still_slides_in_does_not_scroll_the_list()
    {
        rows[1].Place = rows[1].Place with { Position = rows[1].Place.Position + new Vector2(0, 1500) };
        rows[1].RemainingMovement = new(0, -1500);
        Stage.Main.Focus.Set(rows[1]);
        RunFrames(60);
        Assert.Equal(0, list.Offset.Y);
    }

    [Fact]
    public void A_list_follows_the_finger()
    {
        list.Offset = new(0, 1000);
        float grip = ContentPixelY - 200;
        foreach (float y in new[] { 200, 199, 197, 192, 180, 120, 121, 240 })
        {
            player.Touch(new(100, y));
            RunFrames();
            Assert.Equal(grip + y, ContentPixelY, .01f);
        }
    }

    [Fact]
    public void A_finger_that_moves_only_a_little_clicks_and_does_not_scroll()
    {
        list.Offset = new(0, 1000);
        Drag((100, 200), (102, 205), (99, 198));
        Assert.Equal(1, clickCount());
        Assert.All(MeasureMovement(10), step => Assert.Equal(0, step));
    }

    [Fact]
    public void A_list_released_while_moving_scrolls_equally_far_at_any_frame_rate()
    {
        const float Speed = 900;
        float fast = WayOfThrow(1 / 60f);
        float slow = WayOfThrow(1 / 30f);
        Assert.InRange(slow / fast, .93f, 1.07f);

        float WayOfThrow(float frame)
        {
            list.Offset = new(0, 3000);
            Throw(Speed, frame);
            float before = ContentPixelY;
            World.RunFrame(frame);
            Assert.InRange((ContentPixelY - before) / frame, .8f * Speed, Speed);
            RunFrames(180);
            return ContentPixelY - before;
        }
    }

    [Fact]
    public void A_press_on_a_scrolling_list_only_stops_it()
    {
        list.Offset = new(0, 3000);
        Throw(900);
        RunFrames(2);
        player.Touch(new(100, 100));
        RunFrames();
        Assert.All(MeasureMovement(20), step => Assert.Equal(0, step));
        player.Lift();
        Assert.All(MeasureMovement(20), step => Assert.Equal(0, step));
        Assert.Equal(0, clickCount());
        Click(100, 100);
        Assert.Equal(1, clickCount());
    }

    [Fact]
    public void A_press_on_a_list_that_hardly_moves_any_more_is_a_click()
    {
        const float HardlySeen = 90;
        list.Offset = new(0, 3000);
        Throw(900);
        while (MeasureMovement(1)[0] > HardlySeen * canvas.PixelsPerUnit * FrameSeconds) { }
        Click(100, 100);
        Assert.Equal(1, clickCount());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_list_pulled_beyond_its_end_springs_back(bool thrown)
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
        float before = ContentPixelY;
        float most = before;
        for (int i = 0; i < 60; i++)
        {
            RunFrames();
            Assert.InRange(ContentPixelY - before, -20, 26);
            before = ContentPixelY;
            most = Math.Max(most, before);
        }
        Assert.InRange(most, 10, 75);
        Assert.Equal(0, ContentPixelY);
    }

    [Theory]
    [InlineData(InputDevice.Mouse)]
    [InlineData(InputDevice.Keys)]
    [InlineData(InputDevice.Gamepad)]
    public void A_list_scrolls_evenly_by_mouse_wheel_held_key_and_stick(InputDevice device)
    {
        Stage.Main.Focus.Set(rows[0]);
        RunFrames(60);
        var steps = new List<float>();
        for (int i = 0; i < 12; i++)
        {
            switch (device)
            {
                case InputDevice.Mouse:
                    player.Move(new(100, 100));
                    player.TurnWheel(-1);
                    break;
                case InputDevice.Keys:
                    player.Press(Key.Down);
                    break;
                default:
                    player.TiltStick(0, -1);
                    break;
            }
            steps.AddRange(MeasureMovement(8));
        }
        var moving = steps.SkipWhile(step => step == 0).Skip(16).ToArray();
        Assert.True(moving.Length > 20);
        Assert.InRange(moving.Min() / moving.Max(), 1, 1.3f); // the speed doesn't change from row to row
    }
}
