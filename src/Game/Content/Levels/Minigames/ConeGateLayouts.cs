using Engine.Drawing;
using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>The run through shrinking gates, and the passing circle.</summary>
static class ConeGateLayouts
{
    const float CircleRadius = 21;
    const float BoardWidth = 3;
    const float WingLength = 7;
    const float ConeZoneSize = .7f;
    const float ConeScale = 1.6f;

    static readonly Surface padding = new() { BounceCombine = Combine.Minimum, Friction = 1 };

    public static void BuildRun(SceneObject root)
    {
        var ghost = AddConeGate(root);
        ghost.line.Mark();
        foreach (var cone in (PropRenderer[])[ghost.kuzelLeft, ghost.kuzelRight])
        {
            cone.Order = DrawOrder.SeeThrough;
            cone.CastsShadow = false;
            cone.Object.GetInChildren<PratciseCheckpoint>()!.Mark();
        }
        root.Add(
            new ConesRunCareer
            {
                zoneCheckpoint = root.AddPlayingArea(ConeGateGame.Border, 56, 48),
                gate = AddConeGate(root),
                gateGhost = ghost,
                ps = LevelEffects.AddBurst(root),
            }
        );
    }

    public static void BuildCircle(SceneObject root)
    {
        const float wingX = ConeGate.HalfWidth + WingLength / 2;
        var gate = AddConeGate(root);
        gate.Object.AddZone(ConeGateGame.Bad, wingX, 0, WingLength, 1.6f).Red();
        gate.Object.AddZone(ConeGateGame.Bad, -wingX, 0, WingLength, 1.6f).Red();
        gate.Object.AddArrow(0, 7, yaw: 180);
        var spots = root.AddCircleOfSpots(8, CircleRadius, firstYaw: 22.5f);
        Array.ForEach(spots, AddBackstop);
        root.Add(
            new PassCircleCareer
            {
                zoneCheckpoint = root.AddPlayingArea(ConeGateGame.Border, 62, 54),
                gate = gate,
                backZone = gate.Object.AddZone(ConeGateGame.Bad, 0, -2.5f, 2 * ConeGate.HalfWidth, 1).Red(),
                positions = spots,
                aimLine = AimArrow.AddLine("Aim line", Colour.White, .45f),
                ps = LevelEffects.AddBurst(root),
            }
        );
    }

    /// <summary>A pen of padded boards behind a team-mate: a pass that just misses him stays within his reach.</summary>
    static void AddBackstop(Transform spot)
    {
        const float behind = -3;
        foreach (int side in (int[])[-1, 1])
        {
            AddBoard(spot, new(side * BoardWidth / 2, 0, behind), yaw: 0);
            AddBoard(spot, new(side * BoardWidth * 1.5f, 0, behind), yaw: 0);
            AddBoard(spot, new(side * BoardWidth * 2, 0, behind + BoardWidth / 2), yaw: 90);
        }
    }

    static void AddBoard(Transform spot, Vector3 place, float yaw)
    {
        var board = spot.Object.AddProp("blockade", place, yaw);
        board.Material.Colour = Foundation.Look.Colours.Career;
        board.Object.Add(
            new BoxCollider
            {
                Size = new(BoardWidth, 4, .6f),
                Center = new(0, 2, 0),
                Surface = padding,
            }
        );
    }

    static ConeGate AddConeGate(SceneObject root)
    {
        var holder = new SceneObject("Cone gate", root.Transform);
        var gate = holder.Add(
            new ConeGate
            {
                line = holder.AddZone(ConeGateGame.GateLine, 0, 0, 1, 1),
                kuzelLeft = AddPost(holder),
                kuzelRight = AddPost(holder),
            }
        );
        gate.SetWidth(1);
        return gate;
    }

    static PropRenderer AddPost(SceneObject gate)
    {
        var cone = gate.AddProp("cone", Vector3.UnitY * LevelProps.ConeMiddle * ConeScale);
        cone.Transform.LocalScale = new(ConeScale);
        var zone = cone.Object.AddZone(ConeGateGame.Bad, 0, 0, ConeZoneSize, ConeZoneSize).Unseen();
        zone.Transform.LocalPosition = -Vector3.UnitY * LevelProps.ConeMiddle;
        return cone;
    }
}
