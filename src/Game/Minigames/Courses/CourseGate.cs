namespace Strikora.Minigames;

/// <summary>An opening in a red line across a course.</summary>
public sealed record CourseGate(PratciseCheckpoint Opening, PratciseCheckpoint TopLine, PratciseCheckpoint BottomLine)
{
    const float LineHeight = 10;
    const float LineTriggerThickness = .5f;

    /// <summary>
    /// Thickness in units with which a line is drawn. It is larger than the trigger's, at which only the line's dark edge
    /// would be visible.
    /// </summary>
    const float VisibleLineThickness = 1.6f;

    /// <summary>
    /// Moves the opening to a z position and stretches the red lines from there to the edges of the course.
    /// </summary>
    public void SetMiddle(float z, float edgeZ)
    {
        float halfOpening = Opening.box.Size.Z / 2;
        Opening.Transform.Position = Opening.Position with { Z = z };
        Opening.WhiteColors();
        Stretch(TopLine, z + halfOpening, edgeZ);
        Stretch(BottomLine, z - halfOpening, -edgeZ);
    }

    void Stretch(PratciseCheckpoint line, float from, float to)
    {
        line.Transform.Position = Opening.Position with { Z = (from + to) / 2 };
        line.SetSize(LineTriggerThickness, LineHeight, MathF.Abs(to - from));
        line.look.Size = line.look.Size with { X = VisibleLineThickness };
        line.RedColors();
    }
}
