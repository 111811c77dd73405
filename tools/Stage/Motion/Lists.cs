using Engine.Interface;

namespace Strikora.Stage;

/// <summary>A list doesn't go where the finger on it goes, moves under one that rests, or stops dead at its end.</summary>
sealed class Lists : ScreenJudge
{
    /// <summary>In pixels a frame.</summary>
    const float Limit = 3;

    /// <summary>So far a finger trembles, as a share of the screen's height, and the list waits until it means it.</summary>
    const float Tremble = 1 / 50f;

    ScrollView? list;
    Vector2 pressedAt;
    Vector2 fingerBefore;
    Vector2 contentBefore;
    int dragged;

    public override string Kind => "lists";

    public override void Watch(Glass seen)
    {
        var finger = Input.Pointer;
        if (Input.PointerPressed)
        {
            list = ListUnder(finger);
            pressedAt = finger;
            dragged = 0;
        }
        else if (Input.PointerHeld && list is { Visible: true })
        {
            JudgeStep(seen, list, finger);
        }
        else
        {
            list = null;
        }
        fingerBefore = finger;
        contentBefore = list == null ? default : PlaceOf(list);
    }

    void JudgeStep(Glass seen, ScrollView held, Vector2 finger)
    {
        var along = held.Room.Y > 0 ? Vector2.UnitY : Vector2.UnitX;
        float way = Vector2.Dot(finger - fingerBefore, along);
        float gone = Vector2.Dot(PlaceOf(held) - contentBefore, along);
        bool isMeant = MathF.Abs(Vector2.Dot(finger - pressedAt, along)) > Tremble * Device.ScreenSize.Y;
        dragged = isMeant ? dragged + 1 : 0;
        if (!isMeant)
        {
            if (way == 0 && MathF.Abs(gone) > Limit)
            {
                Tell(seen, held, MathF.Abs(gone), $"moves by {gone:0} pixels under a finger that rests");
            }
            return;
        }
        // It catches up with the finger in the first frame.
        if (dragged < 3 || way == 0)
        {
            return;
        }
        if (!IsAtEnd(held, along))
        {
            if (MathF.Abs(gone - way) > Limit)
            {
                Tell(seen, held, MathF.Abs(gone - way), $"goes {gone:0} pixels with a finger that goes {way:0}");
            }
        }
        else if (MathF.Abs(way) > Limit && gone == 0)
        {
            Tell(seen, held, 1, $"stops dead at its end");
        }
    }

    void Tell(Glass seen, ScrollView held, float size, FormattableString text)
    {
        if (seen.Find(held) is { } piece)
        {
            Tell(seen, piece, size, text);
        }
    }

    static bool IsAtEnd(ScrollView held, Vector2 along)
    {
        float offset = Vector2.Dot(held.Offset, along);
        return offset <= 0 || offset >= Vector2.Dot(held.Room, along);
    }

    /// <summary>Of its content, in pixels.</summary>
    static Vector2 PlaceOf(ScrollView list) =>
        Vector2.Transform(default, list.Content.World) * (list.Canvas?.Scale ?? 1);

    public static ScrollView? ListUnder(Vector2 pixel)
    {
        for (var element = Engine.Interface.Stage.Main.Find(pixel); element != null; element = element.Parent)
        {
            if (element is ScrollView { Enabled: true } list && list.Room != default)
            {
                return list;
            }
        }
        return null;
    }
}
