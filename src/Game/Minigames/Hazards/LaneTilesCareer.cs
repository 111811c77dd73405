using Strikora.Foundation.Look;

namespace Strikora.Minigames;

/// <summary>
/// A challenge to dribble to the finish against rows of red tiles that slide along six lanes. Each touched tile costs
/// seconds or points.
/// </summary>
public sealed class LaneTilesCareer : CourseChallenge
{
    public const int NumLanes = 6;
    public const float LaneWidth = 7.5f;
    public const float NextRowMarkX = 70;

    const int StartScore = 1000;
    const float RowSpacing = 20;
    const float FirstRowX = -15;
    const float TileEntryX = 65;
    const float TileExitX = -65;

    public required PratciseCheckpoint endCheckpoint;
    public required Template checkpointPrefab;

    /// <summary>Marks in the two lanes in which the next row of tiles appears.</summary>
    public required Effects tileSpawnA;
    public required Effects tileSpawnB;
    public float tileSpeed = 5;

    readonly List<PratciseCheckpoint> tiles = [];
    int nextIndexA;
    int nextIndexB;

    /// <summary>The tiles, oldest first. Each row has two.</summary>
    public IReadOnlyList<PratciseCheckpoint> Tiles => tiles;

    public static float LaneZ(int lane) => (lane - (NumLanes - 1) / 2f) * LaneWidth;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        OfferButtons(LevelButtons.Special | LevelButtons.NoOpponents);
        FollowWithCamera(Player.Transform, Core.CameraModeHigherNoTiltWithOffset);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        Player.Controller.SetMaxSpeed(ReducedSpeedFraction);
        GiveBallTo(Player);
        endCheckpoint.WhiteColors();
        _score = StartScore;
        _pratcise.UpdateScore(_score);
        tiles.ForEach(tile => tile.Object.DestroyNow());
        tiles.Clear();
        ChooseNextLanes([]);
        for (float x = FirstRowX; x < TileEntryX; x += RowSpacing)
        {
            SpawnCheckpoint(x);
        }
    }

    protected override void OnPlayerEnteredZone(PratciseCheckpoint zone)
    {
        switch (zone.IntData)
        {
            case CourseZoneCode.Finish:
                Success();
                break;
            case CourseZoneCode.Border:
                Fail();
                break;
            case CourseZoneCode.Penalty:
                Penalise(zone);
                break;
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        base.OnAttemptEnded(success);
        endCheckpoint.ShowResult(success);
    }

    protected override void UpdateAttempt()
    {
        if (!Ball.HasOwner || _score <= 0 || TickTimer())
        {
            Fail();
        }
        else
        {
            MoveCheckpoints();
        }
    }

    void MoveCheckpoints()
    {
        foreach (var tile in tiles)
        {
            tile.Transform.Position -= Vector3.UnitX * tileSpeed * Time.Delta;
        }
        if (tiles[^1].Position.X < TileEntryX - RowSpacing)
        {
            SpawnCheckpoint(TileEntryX);
        }
        while (tiles[0].Position.X < TileExitX)
        {
            tiles[0].Object.Destroy();
            tiles.RemoveAt(0);
        }
    }

    void SpawnCheckpoint(float x)
    {
        CreateTile(new(x, 0, LaneZ(nextIndexA)));
        CreateTile(new(x, 0, LaneZ(nextIndexB)));
        ChooseNextLanes([nextIndexA, nextIndexB]);
    }

    void CreateTile(Vector3 position)
    {
        var tile = checkpointPrefab.Create<PratciseCheckpoint>(Transform);
        tile.Transform.Position = position;
        tiles.Add(tile);
    }

    /// <summary>Chooses two free lanes, not next to each other, for the next row of tiles.</summary>
    void ChooseNextLanes(int[] taken)
    {
        int[] free = [.. Enumerable.Range(0, NumLanes).Except(taken)];
        nextIndexA = free[GameRandom.Range(0, free.Length)];
        int[] apart = Array.FindAll(free, lane => Math.Abs(lane - nextIndexA) > 1);
        nextIndexB = apart[GameRandom.Range(0, apart.Length)];
        tileSpawnA.Transform.Position = new(NextRowMarkX, 0, LaneZ(nextIndexA));
        tileSpawnB.Transform.Position = new(NextRowMarkX, 0, LaneZ(nextIndexB));
    }
}
