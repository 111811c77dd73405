using Engine.Interface;

namespace Strikora.Stage;

/// <summary>
/// Moves every list of a screen like a finger: drags it, lets go while it moves, stops it, and pulls it beyond its end.
/// </summary>
sealed class ListTester(GameDriver game)
{
    const int DragPixelsPerFrame = 14;
    const int DragFrames = 12;
    const int FramesBetweenActions = 8;
    const int MaxPulls = 4;
    const float SettlingSeconds = 1;

    /// <summary>Number of rows and columns of positions on the screen at which lists are searched for.</summary>
    const int PositionsPerSide = 12;

    public void TestAllLists()
    {
        var done = new HashSet<ScrollView>();
        for (int place = 0; place < PositionsPerSide * PositionsPerSide; place++)
        {
            var at =
                Device.ScreenSize
                * new Vector2(place % PositionsPerSide + .5f, place / PositionsPerSide + .5f)
                / PositionsPerSide;
            if (ListDetector.FindListAt(at) is { } list && done.Add(list))
            {
                Play(list, at);
            }
        }
    }

    void Play(ScrollView list, Vector2 position)
    {
        var along = list.MaxOffset.Y > 0 ? Vector2.UnitY : Vector2.UnitX;
        float offset = Vector2.Dot(list.Offset, along);
        int way = offset > Vector2.Dot(list.MaxOffset, along) / 2 ? 1 : -1;
        Throw(position, along * way);
        game.RunFrames(FramesBetweenActions);

        // Stops the moving list, which must then lie still until the finger lifts.
        game.Controls.Touch(position);
        game.RunFrames(FramesBetweenActions);
        game.Controls.Lift();
        game.RunSeconds(SettlingSeconds);
        for (int pull = 0; pull < MaxPulls && ListDetector.FindListAt(position) == list; pull++)
        {
            Throw(position, along * -way);
            game.RunSeconds(SettlingSeconds);
        }
    }

    void Throw(Vector2 start, Vector2 direction)
    {
        for (int frame = 0; frame <= DragFrames; frame++)
        {
            game.Controls.Touch(start + direction * DragPixelsPerFrame * frame);
            game.RunFrames();
        }
        game.Controls.Lift();
        game.RunFrames();
    }
}
