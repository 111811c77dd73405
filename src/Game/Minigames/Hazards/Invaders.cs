using Strikora.Foundation.Look;

namespace Strikora.Minigames;

/// <summary>
/// A level in which the player dribbles to the finish through streams of opponents who run across the pitch. Touching
/// one of them ends the attempt.
/// </summary>
public sealed class Invaders : PratciseWithEmotions
{
    public const int InvaderZoneCode = 1;
    public const int FinishZoneCode = 2;

    const float MaxInvaderOffsetX = 5;
    const float MinSecondsBetweenInvaders = 2;
    const float MaxSecondsBetweenInvaders = 3;
    const float ArrivalDistance = 10;

    public required Transform startPos;

    /// <summary>Template of the red zone that moves with each invader.</summary>
    public required Template checkpointPrefab;
    public required PratciseCheckpoint finishCheckpoint;

    /// <summary>Start of each stream of invaders and, at the same index, its end.</summary>
    public required Transform[] spawnPointPos;
    public required Transform[] directionPos;
    public required Effects[] arrows;

    readonly List<SoccerPlayer> invaders = [];
    float[] timers = [];

    public IReadOnlyList<SoccerPlayer> ActiveInvaders => invaders;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        timers = Array.ConvertAll(spawnPointPos, _ => GameRandom.Value);
        if (GameRandom.Range(0, 2) == 1)
        {
            foreach (var point in spawnPointPos.Concat(directionPos))
            {
                point.LocalPosition *= new Vector3(1, 1, -1);
            }
        }
        AddPlayer();
        OfferButtons(LevelButtons.Special | LevelButtons.NoOpponents);
        Controls.LockJoystick(false);
        Camera.Setup(Core.CameraModeDefaultNoTiltWithOffset);
        Camera.SetTarget(Player.Transform);
        _pratcise.PlayerSelector.Show(false);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        if (first)
        {
            GuideArrows.Show(arrows);
        }
        RestartPlayerPosition(startPos);
        finishCheckpoint.WhiteColors();
        ResetObjects();
    }

    void ResetObjects()
    {
        invaders.ForEach(invader => invader.Object.Destroy());
        invaders.Clear();
    }

    public override void Play()
    {
        base.Play();
        GuideArrows.FadeOut(arrows);
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (soccerPlayer == Player.Object)
        {
            Report(success: checkpoint.IntData == FinishZoneCode);
        }
    }

    protected override void UpdateAttempt() => UpdateObjects();

    /// <summary>Removes the invaders who have arrived, and adds new ones when it is time.</summary>
    void UpdateObjects()
    {
        for (int i = invaders.Count - 1; i >= 0; i--)
        {
            if (HasArrived(invaders[i]))
            {
                invaders[i].Object.Destroy();
                invaders.RemoveAt(i);
            }
        }
        for (int stream = 0; stream < timers.Length; stream++)
        {
            timers[stream] -= Time.Delta;
            if (timers[stream] <= 0)
            {
                timers[stream] = GameRandom.Range(MinSecondsBetweenInvaders, MaxSecondsBetweenInvaders);
                SpawnInvader(stream);
            }
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        invaders.ForEach(invader => invader.StopMovement(force: false));
        finishCheckpoint.ShowResult(success);
    }

    static Vector3 RandomPositionNear(Transform point) =>
        point.Position + Vector3.UnitX * GameRandom.Range(-MaxInvaderOffsetX, MaxInvaderOffsetX);

    bool HasArrived(SoccerPlayer invader)
    {
        foreach (var end in directionPos)
        {
            if (Vector3.Distance(invader.Position, end.Position) < ArrivalDistance)
            {
                return !invader.Controller.IsMoving;
            }
        }
        return false;
    }

    void SpawnInvader(int stream)
    {
        var start = RandomPositionNear(spawnPointPos[stream]);
        var target = RandomPositionNear(directionPos[stream]);
        var invader = CreateFigure(teamB);
        PlaceFigure(invader, start, Maths.YawOf(target - start));
        var marker = checkpointPrefab.Create(invader.Transform).Transform;
        marker.LocalScale = Vector3.One / invader.Transform.LocalScale;
        marker.Position = start;
        invaders.Add(invader);
        Run(MoveInvader(invader, target));
    }

    /// <summary>Sends an invader to the target. A new figure can only take orders from its second frame on.</summary>
    IEnumerator<Wait> MoveInvader(SoccerPlayer invader, Vector3 target)
    {
        yield return Wait.NextFrame;
        if (!invader.IsDestroyed && !blockAll)
        {
            invader.MoveAndChangeState(target, allowSprint: false);
        }
    }
}
