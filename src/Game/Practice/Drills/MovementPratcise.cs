using Strikora.Foundation.Look;

namespace Strikora.Practice;

/// <summary>
/// The player runs through five zones in order. As the first level of the game, it also welcomes a new user.
/// </summary>
public sealed class MovementPratcise : PratciseWithEmotions
{
    const string FirstRunKey = "pratciseFirstRun";
    const string OnboardingTextFormat = "<size=56>{0}</size>\n{1}";
    const float ZoneShiftDistance = 7.5f;
    const int MaxZoneShiftSteps = 2;

    public required Transform startPosition;

    /// <summary>
    /// Zones in the order in which the player must reach them, with the codes 1 to 5. All but the last are shifted
    /// sideways for each attempt.
    /// </summary>
    public required PratciseCheckpoint[] checkpoints;

    /// <summary>Arrow on the grass from the zone that the player has just passed to the next one.</summary>
    public required Effects arrow;

    Vector3[] defaultPositions = [];
    int _expectedCheckpointNum;

    static bool IsWelcomeDue => Preferences.GetInt(FirstRunKey) == 0;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        defaultPositions = [.. checkpoints.Select(zone => zone.Position)];
        AddPlayer();
        OfferButtons(LevelButtons.None);
        Camera.Setup(Core.CameraModeDefaultNoTiltWithOffset);
        ShowCourse([Player, .. checkpoints]);

        // The first pitch that a new user sees shouldn't lie under rain or snow.
        if (IsWelcomeDue && _pratcise.weatherType == WeatherType.None)
        {
            _pratcise.weatherType = WeatherType.Sunny;
        }
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        RestartPlayerPosition(startPosition);
        _expectedCheckpointNum = 1;
        ResetZones();
        PointAtNextZone(startPosition.Position);
        if (first)
        {
            UpdateBubble();
        }
    }

    /// <summary>Lets a new user's first tap replace the welcome by the description, instead of starting play.</summary>
    public override bool Prepare()
    {
        if (!IsWelcomeDue)
        {
            return true;
        }
        Preferences.SetInt(FirstRunKey, 1);
        Preferences.Save();
        UpdateBubble();
        return false;
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (blockAll)
        {
            return;
        }
        bool isExpected = checkpoint.IntData == _expectedCheckpointNum;
        checkpoint.Mark();
        checkpoint.ShowResult(isExpected);
        if (!isExpected)
        {
            Fail();
        }
        else if (_expectedCheckpointNum++ == checkpoints.Length)
        {
            Success();
        }
        else
        {
            PointAtNextZone(checkpoint.Position);
        }
    }

    protected override void OnAttemptEnded(bool success) => StopPlayers(_player);

    /// <summary>Shows the welcome to a user who has not seen it yet, otherwise the description.</summary>
    void UpdateBubble()
    {
        if (!IsWelcomeDue)
        {
            _pratcise.ShowDescription(LongDescription, bubbleFocusPoint);
            return;
        }
        string welcome = string.Format(
            CultureInfo.InvariantCulture,
            OnboardingTextFormat,
            Loc.Get("menu_tutorial_0"),
            Loc.Get("onboarding_welcome")
        );
        var bubble = _pratcise.Bubble;
        var anchor = bubble.TransformPos(new(0, 240));
        bubble.Setup(welcome, anchor, autoTurn: false, PratciseBubbleDirection.Center, centerText: true);
    }

    void ResetZones()
    {
        int? lastShift = null;
        for (int i = 0; i < checkpoints.Length; i++)
        {
            int shift = 0;
            if (i < checkpoints.Length - 1)
            {
                do
                {
                    shift = GameRandom.Range(-MaxZoneShiftSteps, MaxZoneShiftSteps + 1);
                } while (shift == lastShift);
            }
            lastShift = shift;
            checkpoints[i].Transform.Position = defaultPositions[i] + new Vector3(0, 0, shift * ZoneShiftDistance);
            checkpoints[i].Unmark();
            checkpoints[i].WhiteColors();
        }
    }

    void PointAtNextZone(Vector3 start)
    {
        var next = checkpoints[_expectedCheckpointNum - 1];
        var target = next.Position;
        KeepInView(Player, next);
        arrow.Transform.SetPositionAndRotation((start + target) / 2, Maths.Look(target - start));
    }
}
