namespace Strikora.Practice;

/// <summary>Two attackers run towards a zone in front of the goal while two defenders try to win the ball.</summary>
public abstract class TwoAgainstTwo : PratciseWithEmotions
{
    protected const int PlayersPerTeam = 2;
    const float MaxRandomStartOffset = 8;
    const float AttackerSideOffset = 15;
    const float MaxPressingDistance = 10;
    const float MinPassingDistance = 20;

    public required Transform[] positions;
    public required Transform[] enemyPositions;

    /// <summary>The zone from which the attackers shoot.</summary>
    public required PratciseCheckpoint pratciseCheckpoint;

    /// <summary>Whether each attacker is in the zone.</summary>
    protected readonly bool[] isAttackerInZone = new bool[PlayersPerTeam];

    protected abstract SoccerPlayer[] Attackers { get; }

    protected SoccerPlayer[] Defenders => Attackers == _player ? _enemyPlayer : _player;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        for (int i = 0; i < PlayersPerTeam; i++)
        {
            AddPlayer();
            AddOpponent();
        }
        Camera.Setup(Core.CameraModeDefault);

        // The zone is too large to fit into the picture, so only its centre is shown.
        ShowCourse([.. _player, .. _enemyPlayer, pratciseCheckpoint.look]);
        KeepInView([.. _player, Ball]);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        Array.Clear(isAttackerInZone);
        for (int i = 0; i < PlayersPerTeam; i++)
        {
            PlaceRandomlyNear(_player[i], positions[i]);
            PlaceRandomlyNear(_enemyPlayer[i], enemyPositions[i]);
        }
        GiveBallTo(Attackers[0]);
        GiveControlOf(Player);
        pratciseCheckpoint.WhiteColors();
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer) =>
        SetInsideZone(soccerPlayer, true);

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer) =>
        SetInsideZone(soccerPlayer, false);

    /// <summary>Moves a computer-controlled attacker to a loose ball, or to the attacker's side of the zone.</summary>
    protected void MoveAttacker(int index)
    {
        var attacker = Attackers[index];
        if (!Ball.HasOwner)
        {
            attacker.MoveAndChangeState(Ball.Position, allowSprint: false);
        }
        else if (!attacker.IsPasee)
        {
            var wing = Vector3.UnitZ * (index == 0 ? AttackerSideOffset : -AttackerSideOffset);
            attacker.MoveAndChangeState(pratciseCheckpoint.Position + wing, allowSprint: false);
        }
    }

    /// <summary>
    /// Whether the attacker has the ball, a defender is close, and the partner is far enough away to be free.
    /// </summary>
    protected bool ShouldPass(SoccerPlayer attacker, SoccerPlayer partner)
    {
        bool isNear = false;
        bool isLevel = false;
        foreach (var defender in Defenders)
        {
            isNear |= Vector3.Distance(attacker.Position, defender.Position) < MaxPressingDistance;
            isLevel |= IsPlayerClose(attacker.Position.X, defender.Position.X);
        }
        return attacker is { HasBall: true, IsLocked: false }
            && isNear
            && isLevel
            && Vector3.Distance(attacker.Position, partner.Position) > MinPassingDistance;
    }

    /// <summary>Whether two players are at about the same x coordinate.</summary>
    static bool IsPlayerClose(float x1, float x2) => x1 - x2 is >= -3 and <= 5;

    static void PlaceRandomlyNear(SoccerPlayer figure, Transform mark) =>
        PlaceFigure(
            figure,
            mark.Position
                + new Vector3(
                    GameRandom.Range(-MaxRandomStartOffset, MaxRandomStartOffset),
                    0,
                    GameRandom.Range(-MaxRandomStartOffset, MaxRandomStartOffset)
                ),
            mark.Angles.Y
        );

    void SetInsideZone(SceneObject figure, bool isInside)
    {
        for (int i = 0; i < PlayersPerTeam; i++)
        {
            if (figure == Attackers[i].Object)
            {
                isAttackerInZone[i] = isInside;
            }
        }
    }
}
