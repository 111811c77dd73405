namespace Strikora.Minigames;

/// <summary>
/// The red wall that follows the player. Its zone is so long that no player can run through it to the other side.
/// </summary>
public static class RedWall
{
    /// <summary>Local x position of the wall's centre at the start.</summary>
    public const float StartX = -290;

    /// <summary>Height in units of the dummies' centres above the grass. The dummies stand on cars.</summary>
    public const float DummyCentreHeight = PropModels.DummyOriginHeight + .2f;

    public static void Reset(PratciseCheckpoint wall)
    {
        wall.RedColors();
        wall.Transform.LocalPosition = new(StartX, 0, 0);
        SinkDummiesNear([], wall);
    }

    /// <summary>
    /// Moves the wall forward. Where it passes one of the given figures, its dummies sink into their cars, so that none goes
    /// through the figure.
    /// </summary>
    public static void Advance(PratciseCheckpoint wall, float speed, SoccerPlayer[] figures)
    {
        wall.Transform.Position += wall.Transform.Right * speed * Time.Delta;
        SinkDummiesNear(figures, wall);
    }

    static void SinkDummiesNear(SoccerPlayer[] figures, PratciseCheckpoint wall)
    {
        // Distances in units between a figure and a dummy at which the dummy begins to sink, and at which it has sunk.
        const float FirstDistance = 3;
        const float LastDistance = 1.7f;
        var parts = wall.Transform.Children;
        for (int i = 0; i < parts.Count; i++)
        {
            if (parts[i].Object.Get<PropRenderer>() is not { Model: PropModels.KnockedOverDummy })
            {
                continue;
            }
            float distance = FirstDistance;
            foreach (var figure in figures)
            {
                distance = MathF.Min(distance, (figure.Position - parts[i].Position).Flat().Length());
            }
            float sunkFraction = Maths.InverseLerp(FirstDistance, LastDistance, distance);
            PratciseCheckpoint.SinkDummy(parts[i].Object, DummyCentreHeight, sunkFraction);
        }
    }
}
