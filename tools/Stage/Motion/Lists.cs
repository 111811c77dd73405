using Engine.Interface;

namespace Strikora.Stage;

/// <summary>
/// Finds lists that don't follow the finger on them, move while the finger rests, or stop abruptly at their end.
/// </summary>
sealed class Lists : ScreenJudge
{
    /// <summary>Tolerated difference between the finger's and the list's movement, in pixels per frame.</summary>
    const float Limit = 3;

    /// <summary>
    /// Distance that the finger must move before the list follows, as a fraction of the screen's height. A finger
    /// always trembles a little.
    /// </summary>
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
                Tell(seen, held, MathF.Abs(gone), $"moves by {gone:0} pixels while the finger rests");
            }
            return;
        }
        // In its first frames the list catches up with the finger.
        if (dragged < 3 || way == 0)
        {
            return;
        }
        if (!IsAtEnd(held, along))
        {
            if (MathF.Abs(gone - way) > Limit)
            {
                Tell(seen, held, MathF.Abs(gone - way), $"moves by {gone:0} pixels while the finger moves by {way:0}");
            }
        }
        else if (MathF.Abs(way) > Limit && gone == 0)
        {
            Tell(seen, held, 1, $"stops abruptly at its end");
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

    /// <summary>Position of the list's content in pixels.</summary>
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
