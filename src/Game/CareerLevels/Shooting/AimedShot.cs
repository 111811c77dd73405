namespace Strikora.CareerLevels;

/// <summary>
/// A shot from a fixed spot, aimed along a visible line. With each objective, the spot moves farther from the goal and
/// to the side.
/// </summary>
public abstract class AimedShot : PratciseWithEmotions
{
    public const int TargetZoneCode = 1;
    public const int MissZoneCode = 2;

    /// <summary>Length of the aiming line, as a fraction (0 to 1) of the distance to the goal.</summary>
    const float AimLineLengthFraction = .85f;

    /// <summary>
    /// Position from which the player shoots for each objective: an x coordinate and a range of z coordinates.
    /// </summary>
    static readonly (float X, float LeastZ, float MostZ)[] shootingSpots =
    [
        (70, -5, 5),
        (67.5f, -15, -5),
        (65, 15, 25),
    ];

    /// <summary>Position between the player and the goal at which the camera looks.</summary>
    public required Transform playerPos;
    public required TackleLine aimLine;

    float aimLineLength;

    protected int ObjectiveIndex => Math.Min(_pratcise.ActualObjectives, shootingSpots.Length - 1);

    /// <summary>The z coordinate of the point on the goal line that the player faces at first.</summary>
    protected virtual float InitialAimZ => 0;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer().Controller.LockMovement(true);
        OfferButtons(LevelButtons.Shoot | LevelButtons.NoOpponents);
        FreezeCamera(playerPos.Position);
        _pratcise.PlayerSelector.Show(false);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        var (x, leastZ, mostZ) = shootingSpots[ObjectiveIndex];
        var spot = new Vector3(x, 0, GameRandom.Range(leastZ, mostZ));
        var goal = new Vector3(PitchDimensions.HalfLength, 0, 0);
        PlaceFigure(Player, spot, Maths.YawOf(goal with { Z = InitialAimZ } - spot));
        GiveBallTo(Player);
        aimLineLength = AimLineLengthFraction * Vector3.Distance(spot, goal);
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (soccerPlayer == Ball.Object && checkpoint.IntData is TargetZoneCode or MissZoneCode)
        {
            Report(success: checkpoint.IntData == TargetZoneCode);
        }
    }

    /// <summary>Does nothing for a goal, since the zones inside the goal decide whether the shot counts.</summary>
    public override void CheckFlags(bool goal, bool behindGoal, bool aut)
    {
        if (!goal)
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        if (BallCannotScore)
        {
            Fail();
        }
    }

    protected override void OnLateUpdate()
    {
        if (Ball.Owner is { } owner)
        {
            aimLine.Setup(Ball.look, Ball.VisiblePosition + owner.Transform.Forward * aimLineLength);
        }
        aimLine.Show(Ball.HasOwner);
    }
}
