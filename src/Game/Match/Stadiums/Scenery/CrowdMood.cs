namespace Strikora.Match;

/// <summary>The stands rise when the ball comes near a goal, and jump when it is in.</summary>
sealed class CrowdMood : Component
{
    const float Calm = .22f, Tense = .62f, NearGoal = 64, JoySeconds = 7, RiseRate = 2.5f, SettleRate = .35f;

    SpectatorsRenderer spectators = null!;
    float joy;

    public CrowdPicture? Picture { get; set; }

    protected override void OnWake() => spectators = Get<SpectatorsRenderer>()!;

    protected override void OnUpdate()
    {
        joy = MathF.Max(0, joy - Time.Delta);
        if (Ball.Instance is { } ball)
        {
            var at = ball.Position;
            bool isIn = MathF.Abs(at.X) > Sheet.HalfLength + Sheet.GoalHalfThickness && MathF.Abs(at.Z) < Sheet.GoalWidth / 2 && at.Y < Sheet.GoalHeight;
            if (isIn) joy = JoySeconds;
            float wanted = joy > 0 ? 1 : Maths.Lerp(Calm, Tense, (MathF.Abs(at.X) - NearGoal) / (Sheet.HalfLength - NearGoal));
            spectators.Cheer = Maths.MoveTowards(spectators.Cheer, wanted, (wanted > spectators.Cheer ? RiseRate : SettleRate) * Time.Delta);
        }
    }

    protected override void OnDestroyed() => Picture?.Dispose();
}
