using Engine.Drawing;
using Engine.Interface;
using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>
/// Checks that everything a level switches on, such as zones, arrows, cones and dummies, comes into the picture at some
/// time.
/// </summary>
sealed class PitchMarkWatcher : EffectWatcher
{
    const int FramesBetweenChecks = 10;

    /// <summary>
    /// A mark is judged only if it was switched on in at least this number of checks, since it may need time to come into
    /// the picture.
    /// </summary>
    const int MinChecks = 12;
    const int Points = 5;

    readonly Dictionary<string, Mark> marks = [];
    int frame;
    bool wasLevelOver;

    public override void Look()
    {
        wasLevelOver |= PratciseGame.Instance is { Phase: LevelPhase.Over };
        if (
            frame++ % FramesBetweenChecks != 0
            || PratciseGame.Instance is not { Phase: LevelPhase.Playing, Data: { } level }
        )
        {
            return;
        }
        foreach (var renderer in level.Object.GetAllInChildren<Renderer>())
        {
            if (renderer is ParticleSystem or SkinnedRenderer or { IsActiveAndEnabled: false } || IsInvisible(renderer))
            {
                continue;
            }
            string name = ReportNames.PathOf(renderer);
            if (!marks.TryGetValue(name, out var mark))
            {
                marks[name] = mark = new();
            }
            mark.CheckCount++;
            mark.WasSeen = mark.WasSeen || PositionsOf(renderer).Any(PitchVisibility.IsInPicture);
            mark.Position = renderer.Transform.Position;
        }
    }

    public override void FinishWatching()
    {
        foreach (var (name, mark) in marks)
        {
            if (wasLevelOver && mark is { CheckCount: >= MinChecks, WasSeen: false })
            {
                Report($"{name} never comes into the picture; its position is {mark.Position:0}");
            }
        }
    }

    static bool IsInvisible(Renderer renderer) =>
        renderer switch
        {
            ZoneRenderer zone => (zone.OutlineAlpha == 0 || !zone.ShowsOutline)
                && (zone.FillAlpha == 0 || !zone.ShowsFill),
            WorldText { Text: "" } => true,
            SpriteRenderer sprite => sprite.Colour.A == 0,
            _ => false,
        };

    /// <summary>Positions on the mark, several for a large one. One of them in the picture is enough.</summary>
    static IEnumerable<Vector3> PositionsOf(Renderer renderer)
    {
        if (renderer is LineRenderer line)
        {
            return line.Points;
        }
        if (renderer is not ZoneRenderer zone)
        {
            return [renderer.Transform.Position];
        }
        var shares = Enumerable.Range(0, Points).Select(i => i / (Points - 1f) - .5f).ToArray();
        return shares.SelectMany(x =>
            shares.Select(y =>
                zone.Transform.ToWorld(
                    zone.IsUpright
                        ? new(0, (y + .5f) * zone.Size.Y, x * zone.Size.X)
                        : new(x * zone.Size.X, 0, y * zone.Size.Y)
                )
            )
        );
    }

    sealed class Mark
    {
        public int CheckCount;
        public bool WasSeen;
        public Vector3 Position;
    }
}
