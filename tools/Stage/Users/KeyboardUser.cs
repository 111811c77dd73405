namespace Strikora.Stage;

/// <summary>
/// A good user who steers with the arrow keys. Short presses of a second key give the directions between the eight that keys
/// allow.
/// </summary>
sealed class KeyboardUser : GoodUser
{
    /// <summary>Shortest time in seconds for which a finger presses or releases a key.</summary>
    const float MinPressSeconds = .1f;
    const float DirectionStepDegrees = 45;

    readonly HashSet<Key> pressedKeys = [];
    Vector2 wantedDirection;
    float secondsSinceKeyChange;

    /// <summary>Keys aim less precisely than a stick, so the user leaves more room to the post.</summary>
    protected override float AimOffsetFromGoalCentre => 5;

    protected override void PushStick(float right, float up) => wantedDirection = new(right, up);

    protected override void UpdateKeys(float time)
    {
        secondsSinceKeyChange += time;
        if (secondsSinceKeyChange < MinPressSeconds)
        {
            return;
        }
        secondsSinceKeyChange = 0;
        var keys = wantedDirection == Vector2.Zero ? Vector2.Zero : ChooseDirection();
        Set(Key.Right, keys.X > .5f);
        Set(Key.Left, keys.X < -.5f);
        Set(Key.Up, keys.Y > .5f);
        Set(Key.Down, keys.Y < -.5f);
    }

    /// <summary>
    /// Chooses from the two nearest key directions the one that turns the current direction towards the wanted one.
    /// </summary>
    Vector2 ChooseDirection()
    {
        var seen = new Vector2(Input.Axis("Horizontal"), Input.Axis("Vertical"));
        float goal = DegreesOf(wantedDirection);
        float off = seen == Vector2.Zero ? 0 : Maths.DeltaAngle(DegreesOf(seen), goal);
        float eighths =
            MathF.Abs(off) is < 2 or > DirectionStepDegrees ? MathF.Round(goal / DirectionStepDegrees)
            : off > 0 ? MathF.Ceiling(goal / DirectionStepDegrees)
            : MathF.Floor(goal / DirectionStepDegrees);
        var (sin, cos) = Maths.SinCos(eighths * DirectionStepDegrees * Maths.ToRadians);
        return new(cos, sin);
    }

    static float DegreesOf(Vector2 direction) => Maths.Atan2(direction.Y, direction.X) * Maths.ToDegrees;

    void Set(Key key, bool isDown)
    {
        if (isDown && pressedKeys.Add(key))
        {
            InputSource.Press(key);
        }
        else if (!isDown && pressedKeys.Remove(key))
        {
            InputSource.Release(key);
        }
    }
}
