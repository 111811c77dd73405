namespace Strikora.Practice;

/// <summary>Two attackers run towards a zone in front of the goal while two defenders try to win the ball.</summary>
public abstract class TwoAgainstTwo : PratciseWithEmotions
{
    protected const int Pair = 2;
    const float Scatter = 8;
    const float WingOffset = 15;
    const float PressingDistance = 10;
    const float PassingDistance = 20;

    public required Transform[] positions;
    public required Transform[] enemyPositions;

    /// <summary>The zone from which the attackers shoot.</summary>
    public required PratciseCheckpoint pratciseCheckpoint;

    /// <summary>Whether each attacker is in the zone.</summary>
    protected readonly bool[] insideCheckpoint = new bool[Pair];

    protected abstract SoccerPlayer[] Attackers { get; }

    protected SoccerPlayer[] Defenders => Attackers == _player ? _enemyPlayer : _player;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        for (int i = 0; i < Pair; i++)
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
        Array.Clear(insideCheckpoint);
        for (int i = 0; i < Pair; i++)
        {
            PlaceNear(_player[i], positions[i]);
            PlaceNear(_enemyPlayer[i], enemyPositions[i]);
        }
        GiveBallTo(Attackers[0]);
        Steer(Player);
        pratciseCheckpoint.WhiteColors();
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer) =>
        NoteInside(soccerPlayer, true);

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer) =>
        NoteInside(soccerPlayer, false);

    /// <summary>Moves a computer-controlled attacker to a loose ball, or to the attacker's side of the zone.</summary>
    protected void Advance(int index)
    {
        var attacker = Attackers[index];
        if (!Ball.HasOwner)
        {
            attacker.MoveAndChangeState(Ball.Position, allowSprint: false);
        }
        else if (!attacker.IsPasee)
        {
            var wing = Vector3.UnitZ * (index == 0 ? WingOffset : -WingOffset);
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
            isNear |= Vector3.Distance(attacker.Position, defender.Position) < PressingDistance;
            isLevel |= IsPlayerClose(attacker.Position.X, defender.Position.X);
        }
        return attacker is { HasBall: true, IsLocked: false }
            && isNear
            && isLevel
            && Vector3.Distance(attacker.Position, partner.Position) > PassingDistance;
    }

    /// <summary>Whether two players are at about the same x coordinate.</summary>
    static bool IsPlayerClose(float x1, float x2) => x1 - x2 is >= -3 and <= 5;

    static void PlaceNear(SoccerPlayer figure, Transform mark) =>
        PlaceFigure(
            figure,
            mark.Position + new Vector3(Chance.Range(-Scatter, Scatter), 0, Chance.Range(-Scatter, Scatter)),
            mark.Angles.Y
        );

    void NoteInside(SceneObject figure, bool isInside)
    {
        for (int i = 0; i < Pair; i++)
        {
            if (figure == Attackers[i].Object)
            {
                insideCheckpoint[i] = isInside;
            }
        }
    }
}
