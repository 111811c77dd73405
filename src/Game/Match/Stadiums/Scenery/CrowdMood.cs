namespace Strikora.Match;

/// <summary>The stands rise when the ball comes near a goal. When it is in, one side jumps and the other sits down.</summary>
sealed class CrowdMood : Component
{
    const float Calm = .22f;
    const float Tense = .62f;
    const float Struck = .04f;
    const float NearGoal = 64;
    const float JoySeconds = 7;
    const float RiseRate = 2.5f;
    const float SettleRate = .35f;

    SpectatorsRenderer spectators = null!;
    float joy;
    bool isHomeHappy;

    public CrowdPicture? Picture { get; set; }

    protected override void OnWake() => spectators = Get<SpectatorsRenderer>()!;

    protected override void OnUpdate()
    {
        joy = MathF.Max(0, joy - Time.Delta);
        if (Ball.Instance is not { } ball)
        {
            return;
        }
        var at = ball.Position;
        if (
            joy == 0
            && MathF.Abs(at.X) > Sheet.HalfLength + Sheet.GoalHalfThickness
            && MathF.Abs(at.Z) < Sheet.GoalWidth / 2
            && at.Y < Sheet.GoalHeight
        )
        {
            Rejoice(Game.Instance?.teamA.FieldSide != (at.X < 0 ? FieldSide.Left : FieldSide.Right));
        }
        float tension = Maths.Lerp(Calm, Tense, (MathF.Abs(at.X) - NearGoal) / (Sheet.HalfLength - NearGoal));
        var (home, guests) =
            joy == 0 ? (tension, tension)
            : isHomeHappy ? (1, Struck)
            : (Struck, 1);
        spectators.Cheer = new(Follow(spectators.Cheer.X, home), Follow(spectators.Cheer.Y, guests));
    }

    public void Rejoice(bool home)
    {
        joy = JoySeconds;
        isHomeHappy = home;
    }

    static float Follow(float now, float wanted) =>
        Maths.MoveTowards(now, wanted, (wanted > now ? RiseRate : SettleRate) * Time.Delta);

    protected override void OnDestroyed() => Picture?.Dispose();
}
