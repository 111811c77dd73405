namespace Strikora.CareerLevels;

/// <summary>The player runs through a chain of zones. Each zone appears only when the one before has been reached.</summary>
public sealed class MovementCareer1 : PratciseWithEmotions
{
    const float ZoneShiftDistance = 7.5f;

    public required Transform startPosition;

    /// <summary>Zones in the order in which the player must reach them. The code of each zone is its index.</summary>
    public required PratciseCheckpoint[] checkpoints;

    Vector3[] defaultPositions = [];
    int _expectedCheckpointNum;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        defaultPositions = [.. checkpoints.Select(zone => zone.Position)];
        AddPlayer();
        OfferButtons(LevelButtons.Special | LevelButtons.NoOpponents);
        Camera.Setup(Core.CameraModeDefaultNoTilt);
        Controls.LockJoystick(false);
        _pratcise.PlayerSelector.Show(false);
        ShowCourse(Player, checkpoints[0]);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        RestartPlayerPosition(startPosition);
        _expectedCheckpointNum = 0;
        foreach (var zone in checkpoints)
        {
            zone.Unmark();
            zone.WhiteColors();
            zone.StopParticles();
            zone.SetAlpha(0, 0, 0, instant: true);
        }
        checkpoints[0]
            .SetAlpha(PratciseCheckpoint.FullOutlineAlpha, PratciseCheckpoint.FullFillAlpha, 1, instant: true);
        ShiftZones();
        KeepInView(Player, checkpoints[0]);
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (blockAll)
        {
            return;
        }
        bool isExpected = checkpoint.IntData == _expectedCheckpointNum;
        checkpoint.ShowResult(isExpected);
        if (!isExpected)
        {
            Fail();
            return;
        }
        checkpoint.Mark();
        if (_expectedCheckpointNum > 0)
        {
            checkpoints[_expectedCheckpointNum - 1].PlayParticles();
        }
        if (checkpoint == checkpoints[^1])
        {
            Success();
        }
        else
        {
            var next = checkpoints[++_expectedCheckpointNum];
            next.FadeIn();
            KeepInView(Player, next);
        }
    }

    protected override void OnAttemptEnded(bool success) => StopPlayers(_player);

    /// <summary>Shifts all zones but the last sideways at random. Neighbouring zones never get the same shift.</summary>
    void ShiftZones()
    {
        int? before = null;
        for (int i = 0; i < checkpoints.Length - 1; i++)
        {
            int shift = GameRandom.Range(-2, 3);
            while (shift == before)
            {
                shift = GameRandom.Range(-1, 2);
            }
            before = shift;
            checkpoints[i].Transform.Position = defaultPositions[i] + Vector3.UnitZ * shift * ZoneShiftDistance;
        }
    }
}
