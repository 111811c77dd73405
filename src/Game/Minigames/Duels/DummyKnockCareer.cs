namespace Strikora.Minigames;

/// <summary>
/// A challenge to run over every dummy in the zone. A falling dummy also knocks over the dummies that it hits.
/// </summary>
public sealed class DummyKnockCareer : DailyChallengePratcise
{
    // Codes that tell the level's zones apart.
    public const int StandingDummyCode = 1;
    public const int FallenDummyCode = 0;
    public const int ForbiddenZoneCode = -1;
    public const int BorderZoneCode = -2;

    const float KnockImpulse = 100;
    const int Points = 100;
    const float TextHeightAboveDummy = 3;

    public required PratciseCheckpoint zoneCheckpoint;

    /// <summary>The dummies ("panáci" in Slovak) and, at the same index, the zone that moves with each dummy.</summary>
    public required Target[] panaci;
    public required PratciseCheckpoint[] cps;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        OfferButtons(LevelButtons.None);
        Controls.LockJoystick(false);
        FreezeCamera(zoneCheckpoint.Position - Vector3.UnitZ * 3);
        _pratcise.PlayerSelector.Show(false);
        Ball.Object.SetActive(false);
        Array.ForEach(panaci, dummy => dummy.SetDefaultPos());
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        _objectives = 0;
        _pratcise.UpdateObjectives(0);
        ResetScore();
        ResetTimer();
        PlaceFigure(Player, zoneCheckpoint.Position, 180);
        zoneCheckpoint.GreenColors();
        for (int i = 0; i < panaci.Length; i++)
        {
            panaci[i].ResetPosition();
            panaci[i].Get<PropRenderer>()!.Model = PropModels.Dummy;
            cps[i].IntData = StandingDummyCode;
        }
    }

    public override void Fail(bool checkpoint) => Report(success: false, force: true);

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (checkpoint.IntData == ForbiddenZoneCode && soccerPlayer == Player.Object)
        {
            Fail();
        }
        else if (
            checkpoint.IntData == StandingDummyCode
            && !blockAll
            && soccerPlayer.Transform != checkpoint.Transform.Parent
        )
        {
            KnockOver(checkpoint);
            Count(checkpoint.Position + Vector3.UnitY * TextHeightAboveDummy);
        }
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (checkpoint.IntData == BorderZoneCode && soccerPlayer == Player.Object)
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        if (TickTimer())
        {
            Fail();
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        zoneCheckpoint.ShowResult(success);
    }

    void KnockOver(PratciseCheckpoint zone)
    {
        var dummy = zone.Transform.Parent!.Object;
        zone.IntData = FallenDummyCode;
        zone.PlayParticles();
        dummy.Get<PropRenderer>()!.Model = PropModels.KnockedOverDummy;
        var away = (zone.Position - Player.Position).Flat().Normalised();
        var body = dummy.Get<RigidBody>()!;
        body.AddImpulse(away * KnockImpulse);
        GameSounds.PlayHit();
    }

    /// <summary>Counts a fallen dummy and shows what it was worth.</summary>
    void Count(Vector3 textPosition)
    {
        if (_challengeType == LevelChallengeType.Score)
        {
            AddScore(Points, textPosition);
            Success(checkpoint: true);
            return;
        }
        _pratcise.CreateScoreText(textPosition, 1, PratciseCheckpoint.green);
        if (_objectives + 1 == panaci.Length)
        {
            Success();
        }
        else
        {
            _pratcise.UpdateObjectives(++_objectives);
        }
    }
}
