using Engine.Interface;

namespace Strikora.Stage;

/// <summary>
/// Moves every list of a screen as a finger does: drags it, throws it, stops it in motion, and pulls it beyond its end.
/// </summary>
sealed class ListPlayer(GameDriver game)
{
    const int PixelsAFrame = 14;
    const int DragFrames = 12;
    const int FlightFrames = 8;
    const int MostPulls = 4;
    const float RestSeconds = 1;

    /// <summary>Number of rows and columns of positions on the screen at which lists are searched for.</summary>
    const int Places = 12;

    public void PlayAll()
    {
        var done = new HashSet<ScrollView>();
        for (int place = 0; place < Places * Places; place++)
        {
            var at = Device.ScreenSize * new Vector2(place % Places + .5f, place / Places + .5f) / Places;
            if (Lists.ListUnder(at) is { } list && done.Add(list))
            {
                Play(list, at);
            }
        }
    }

    void Play(ScrollView list, Vector2 at)
    {
        var along = list.Room.Y > 0 ? Vector2.UnitY : Vector2.UnitX;
        float offset = Vector2.Dot(list.Offset, along);
        int way = offset > Vector2.Dot(list.Room, along) / 2 ? 1 : -1;
        Throw(at, along * way);
        game.Frames(FlightFrames);

        // A list that was stopped in motion lies still until the finger lifts.
        game.Player.Touch(at);
        game.Frames(FlightFrames);
        game.Player.Lift();
        game.Seconds(RestSeconds);
        for (int pull = 0; pull < MostPulls && Lists.ListUnder(at) == list; pull++)
        {
            Throw(at, along * -way);
            game.Seconds(RestSeconds);
        }
    }

    void Throw(Vector2 from, Vector2 way)
    {
        for (int frame = 0; frame <= DragFrames; frame++)
        {
            game.Player.Touch(from + way * PixelsAFrame * frame);
            game.Frames();
        }
        game.Player.Lift();
        game.Frames();
    }
}
