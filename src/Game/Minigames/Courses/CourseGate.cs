namespace Strikora.Minigames;

/// <summary>An opening in a red line across a course.</summary>
public sealed record CourseGate(PratciseCheckpoint Opening, PratciseCheckpoint TopLine, PratciseCheckpoint BottomLine)
{
    const float LineHeight = 10;
    const float LineThickness = .5f;

    /// <summary>
    /// Thickness in units with which a line is drawn. At the thickness of its trigger, the line would show its dark
    /// edge but no red.
    /// </summary>
    const float DrawnThickness = 1.6f;

    /// <summary>
    /// Moves the opening to a z position and stretches the red lines from there to the edges of the course.
    /// </summary>
    public void SetMiddle(float z, float edge)
    {
        float halfOpening = Opening.box.Size.Z / 2;
        Opening.Transform.Position = Opening.Position with { Z = z };
        Opening.WhiteColors();
        Stretch(TopLine, z + halfOpening, edge);
        Stretch(BottomLine, z - halfOpening, -edge);
    }

    void Stretch(PratciseCheckpoint line, float from, float to)
    {
        line.Transform.Position = Opening.Position with { Z = (from + to) / 2 };
        line.SetSize(LineThickness, LineHeight, MathF.Abs(to - from));
        line.look.Size = line.look.Size with { X = DrawnThickness };
        line.RedColors();
    }
}
