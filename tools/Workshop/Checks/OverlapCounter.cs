namespace Strikora.Workshop;

/// <summary>
/// Counts the frames in which the bodies of two field players overlap. This means that, seen from above, the lines from
/// their hips to their necks come within half a metre of each other.
/// </summary>
public sealed class OverlapCounter
{
    const float MaxOverlapDistance = .5f * PitchDimensions.UnitsPerMetre;
    const int TrunkSectionCount = 8;

    /// <summary>Distance in units between two players beyond which their bodies can't overlap.</summary>
    const float MaxPlayerDistance = 6;

    readonly List<SoccerPlayer> fieldPlayers = [];

    public int FrameCount { get; private set; }
    public int FramesWithOverlap { get; private set; }

    /// <summary>To be called after every frame that shows play.</summary>
    public void CheckFrame(IEnumerable<SoccerPlayer?> players)
    {
        fieldPlayers.Clear();
        foreach (var player in players)
        {
            if (player is { IsGoalkeeper: false, look.Figure: not null })
            {
                fieldPlayers.Add(player);
            }
        }
        FrameCount++;
        FramesWithOverlap += DoAnyPlayersOverlap() ? 1 : 0;
    }

    public void Add(OverlapCounter other)
    {
        FrameCount += other.FrameCount;
        FramesWithOverlap += other.FramesWithOverlap;
    }

    /// <summary>Position at which a joint of the player's figure is drawn.</summary>
    public static Vector3 JointPosition(SoccerPlayer player, string name)
    {
        var figure = player.look!.Figure!;
        var skeleton = figure.Machine.Skeleton;
        int bone = skeleton[name];
        var place = Vector3.Transform(
            skeleton.RestPositions[bone],
            Matrix4x4.Transpose(figure.SkinningMatricesAt(player.look.Transform)[bone])
        );
        return player.look.Transform.ToWorld(place);
    }

    bool DoAnyPlayersOverlap()
    {
        for (int i = 0; i < fieldPlayers.Count; i++)
        {
            for (int k = i + 1; k < fieldPlayers.Count; k++)
            {
                if (
                    Vector3.Distance(fieldPlayers[i].Position, fieldPlayers[k].Position) < MaxPlayerDistance
                    && MeasureTrunkDistance(fieldPlayers[i], fieldPlayers[k]) < MaxOverlapDistance
                )
                {
                    return true;
                }
            }
        }
        return false;
    }

    static float MeasureTrunkDistance(SoccerPlayer one, SoccerPlayer other)
    {
        var (hips, neck) = TrunkEnds(one);
        var (otherHips, otherNeck) = TrunkEnds(other);
        float least = float.MaxValue;
        for (int i = 0; i <= TrunkSectionCount; i++)
        {
            var here = Maths.Lerp(hips, neck, (float)i / TrunkSectionCount);
            for (int k = 0; k <= TrunkSectionCount; k++)
            {
                var there = Maths.Lerp(otherHips, otherNeck, (float)k / TrunkSectionCount);
                least = MathF.Min(least, Vector3.Distance(here, there));
            }
        }
        return least;
    }

    static (Vector3 Hips, Vector3 Neck) TrunkEnds(SoccerPlayer player) =>
        (JointPosition(player, "hips").Flat(), JointPosition(player, "neck").Flat());
}
