using Engine.Interface;

namespace Strikora.Stage;

/// <summary>
/// Finds lists that don't follow the finger on them, move while the finger rests, or stop abruptly at their end.
/// </summary>
sealed class ListDetector : ScreenDetector
{
    /// <summary>Tolerated difference between the finger's and the list's movement, in pixels per frame.</summary>
    const float MaxMovementDifference = 3;

    /// <summary>
    /// Distance that the finger must move before the list follows, as a fraction of the screen's height. A finger
    /// always trembles a little.
    /// </summary>
    const float MinDragHeightFraction = 1 / 50f;

    ScrollView? list;
    Vector2 pressPosition;
    Vector2 lastFingerPosition;
    Vector2 lastContentPosition;
    int draggedFrames;

    public override string FindingKind => "lists";

    public override void Watch(ScreenHistory history)
    {
        var finger = Input.PointerPosition;
        if (Input.PointerPressed)
        {
            list = FindListAt(finger);
            pressPosition = finger;
            draggedFrames = 0;
        }
        else if (Input.PointerHeld && list is { Visible: true })
        {
            JudgeStep(history, list, finger);
        }
        else
        {
            list = null;
        }
        lastFingerPosition = finger;
        lastContentPosition = list == null ? default : ContentPosition(list);
    }

    void JudgeStep(ScreenHistory history, ScrollView draggedList, Vector2 finger)
    {
        var along = draggedList.MaxOffset.Y > 0 ? Vector2.UnitY : Vector2.UnitX;
        float way = Vector2.Dot(finger - lastFingerPosition, along);
        float gone = Vector2.Dot(ContentPosition(draggedList) - lastContentPosition, along);
        bool isMeant =
            MathF.Abs(Vector2.Dot(finger - pressPosition, along)) > MinDragHeightFraction * Device.ScreenSize.Y;
        draggedFrames = isMeant ? draggedFrames + 1 : 0;
        if (!isMeant)
        {
            if (way == 0 && MathF.Abs(gone) > MaxMovementDifference)
            {
                Report(history, draggedList, MathF.Abs(gone), $"moves by {gone:0} pixels while the finger rests");
            }
            return;
        }
        // In the first frames of a drag, the list catches up with the finger.
        if (draggedFrames < 3 || way == 0)
        {
            return;
        }
        if (!IsAtEnd(draggedList, along))
        {
            if (MathF.Abs(gone - way) > MaxMovementDifference)
            {
                Report(
                    history,
                    draggedList,
                    MathF.Abs(gone - way),
                    $"moves by {gone:0} pixels while the finger moves by {way:0}"
                );
            }
        }
        else if (MathF.Abs(way) > MaxMovementDifference && gone == 0)
        {
            Report(history, draggedList, 1, $"stops abruptly at its end");
        }
    }

    void Report(ScreenHistory history, ScrollView draggedList, float size, FormattableString text)
    {
        if (history.Find(draggedList) is { } piece)
        {
            Report(history, piece, size, text);
        }
    }

    static bool IsAtEnd(ScrollView draggedList, Vector2 along)
    {
        float offset = Vector2.Dot(draggedList.Offset, along);
        return offset <= 0 || offset >= Vector2.Dot(draggedList.MaxOffset, along);
    }

    /// <summary>Position of the list's content in pixels.</summary>
    static Vector2 ContentPosition(ScrollView list) =>
        Vector2.Transform(default, list.Content.LocalToCanvas) * (list.Canvas?.PixelsPerUnit ?? 1);

    public static ScrollView? FindListAt(Vector2 pixel)
    {
        for (var element = Engine.Interface.Stage.Main.HitTest(pixel); element != null; element = element.Parent)
        {
            if (element is ScrollView { Enabled: true } list && list.MaxOffset != default)
            {
                return list;
            }
        }
        return null;
    }
}
