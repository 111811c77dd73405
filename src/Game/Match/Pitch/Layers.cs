namespace Strikora.Match;

/// <summary>The physics layers, and which of them collide.</summary>
public static class Layers
{
    /// <summary>Objects without a layer of their own, such as stands and boards.</summary>
    public const int Default = 0;
    public const int Ball = 1;
    public const int FieldPlayer = 2;

    /// <summary>Goalkeepers.</summary>
    public const int Brankar = 3;

    /// <summary>
    /// Triggers, in this order: inside the goals, behind the goal lines, beyond the touch lines (aut), and in the
    /// penalty areas.
    /// </summary>
    public const int InsideGoal = 4;
    public const int BehindGoalLine = 5;
    public const int Aut = 6;
    public const int PenaltyArea = 7;
    public const int Ground = 8;

    /// <summary>Steny brány: posts, bars and nets.</summary>
    public const int GoalFrame = 9;

    /// <summary>Zones of a level that react to balls and players.</summary>
    public const int Checkpoint = 10;

    /// <summary>Dummies, cones, boxes and other things to knock over.</summary>
    public const int Fluff = 11;

    /// <summary>Zones around dummies, cones and boxes, which react to balls, to players and to these objects.</summary>
    public const int FluffZone = 12;

    /// <summary>Layers on which a ball can come to rest.</summary>
    public static readonly LayerMask RestingSurfaces = LayerMask.FromLayers(Default, Ground, GoalFrame, Fluff);

    static readonly (int Layer, string Name)[] names =
    [
        (Default, "Default"),
        (Ball, "Ball"),
        (FieldPlayer, "FieldPlayer"),
        (Brankar, "Brankar"),
        (InsideGoal, "vBranke"),
        (BehindGoalLine, "zaBrankou"),
        (Aut, "Aut"),
        (PenaltyArea, "PenaltyArea"),
        (Ground, "Ground"),
        (GoalFrame, "steny brany"),
        (Checkpoint, "PratciseCheckpoint"),
        (Fluff, "PratciseFluff"),
        (FluffZone, "PratciseFluffZone"),
    ];

    internal static void SetUpLayers()
    {
        foreach (var (layer, name) in names)
        {
            Physics.NameLayer(layer, name);
        }
        foreach (int zone in (int[])[InsideGoal, BehindGoalLine, Aut, PenaltyArea])
        {
            CollideOnlyWith(zone, Ball);
        }
        CollideOnlyWith(Checkpoint, Ball, FieldPlayer, Brankar);
        CollideOnlyWith(FluffZone, Ball, FieldPlayer, Brankar, Fluff);
    }

    static void CollideOnlyWith(int layer, params int[] others)
    {
        for (int other = 0; other < 32; other++)
        {
            Physics.SetLayersCollide(layer, other, others.Contains(other));
        }
    }
}
