namespace Strikora.CareerLevels;

/// <summary>The player must reach the finish while opponents keep coming down the lane.</summary>
public sealed class MovementCareer2 : GuardedLane
{
    const float InvaderFractionOfMaxSpeed = .85f;
    const float MinSecondsBetweenInvaders = 3;
    const float MaxSecondsBetweenInvaders = 4;
    const float InvaderDestinationX = -90;
    const float InvaderRemovalX = -85;

    /// <summary>The x coordinate at which opponents appear, hidden in a tunnel.</summary>
    const float InvaderStartX = 80;

    /// <summary>
    /// The x coordinates at which the first opponents stand before an attempt. They are closer than the tunnel, so that the
    /// player needn't wait for them.
    /// </summary>
    static readonly float[] firstInvadersX = [20, 70];

    /// <summary>Template of the red zone around an opponent.</summary>
    public required Template checkpointPrefab;

    readonly List<SoccerPlayer> enemies = [];
    float timer;

    public IReadOnlyList<SoccerPlayer> Invaders => enemies;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        OfferButtons(LevelButtons.None);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        enemies.ForEach(invader => invader.Object.DestroyNow());
        enemies.Clear();
        foreach (float x in firstInvadersX)
        {
            SpawnInvader(x);
        }
        timer = RandomSecondsToNextInvader;
    }

    protected override void UpdateAttempt()
    {
        for (int i = enemies.Count - 1; i >= 0; i--)
        {
            if (enemies[i].Position.X < InvaderRemovalX)
            {
                enemies[i].Object.Destroy();
                enemies.RemoveAt(i);
            }
        }
        timer -= Time.Delta;
        if (timer <= 0)
        {
            timer = RandomSecondsToNextInvader;
            SpawnInvader(InvaderStartX);
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        base.OnAttemptEnded(success);
        StopPlayers([.. enemies]);
    }

    static float RandomSecondsToNextInvader => GameRandom.Range(MinSecondsBetweenInvaders, MaxSecondsBetweenInvaders);

    void SpawnInvader(float x)
    {
        float z =
            OpponentStartSpacing * GameRandom.Range(-OpponentStartPositionsPerSide, OpponentStartPositionsPerSide + 1);
        var invader = CreateFigure(teamB);
        PlaceFigure(invader, new(x, 0, z), yaw: -90);
        checkpointPrefab.Create(invader.Transform, new(0, -invader.Controller.DefaultY, 0));
        enemies.Add(invader);
        Run(MoveInvader(invader, invader.Position with { X = InvaderDestinationX }));
    }

    /// <summary>
    /// Sends an opponent down the lane as soon as an attempt runs, but not in this frame, since a new figure can't be moved
    /// before it has started.
    /// </summary>
    IEnumerator<Wait> MoveInvader(SoccerPlayer invader, Vector3 pos)
    {
        yield return Wait.While(() => blockAll);
        if (!invader.IsDestroyed)
        {
            invader.MoveAndChangeState(pos, allowSprint: false);
            invader.Controller.SetMaxSpeed(InvaderFractionOfMaxSpeed);
        }
    }
}
