using System.Collections;
using Engine.Drawing;

namespace Strikora.Workshop;

// How the bot uses the stick and buttons: on the keyboard or on a gamepad, depending on its skill.
partial class Bot
{
    /// <summary>
    /// Minimum x or y of the stick's direction at which the bot holds an arrow key. With this value, all eight directions
    /// cover equal angles.
    /// </summary>
    const float ArrowKeyThreshold = .383f;
    const float TapSeconds = .08f;
    const float KickPowerPerSecond = 1.5f;

    ScriptedInput scriptedInput = null!;

    /// <summary>Pushes the stick: x to the right, y upwards, each from -1 to 1.</summary>
    protected void TiltStick(float x, float y)
    {
        if (Skill.UsedDevice == InputDevice.Gamepad)
        {
            scriptedInput.TiltStick(x, y);
            return;
        }
        SetKey(Key.Right, x > ArrowKeyThreshold);
        SetKey(Key.Left, x < -ArrowKeyThreshold);
        SetKey(Key.Up, y > ArrowKeyThreshold);
        SetKey(Key.Down, y < -ArrowKeyThreshold);
    }

    /// <summary>Pushes the stick in a direction on the pitch and keeps it there.</summary>
    protected void Run(Vector3 direction)
    {
        var right = Camera.Main!.Transform.Right.Flat().Normalised();
        var unit = direction.Flat().Normalised();
        TiltStick(Vector3.Dot(unit, right), Vector3.Dot(unit, Vector3.Cross(right, Vector3.UnitY)));
    }

    protected void ReleaseStick() => TiltStick(0, 0);

    /// <summary>Runs until the player is near a position, and leaves the stick pushed.</summary>
    protected IEnumerable RunTo(Vector3 position, float maxDistance = 2)
    {
        while (Distance(Me.Position, position) > maxDistance)
        {
            Run(position - Me.Position);
            yield return Pause(Skill.ReactionSeconds / 3);
        }
    }

    /// <summary>Turns a player who can only turn, not run, towards a position, with the bot's aim error.</summary>
    protected IEnumerable TurnTowards(Vector3 position)
    {
        float yaw = Maths.YawOf(position - Me.Position) + RandomError(Skill.AimErrorDegrees);
        float side = MathF.Sign(Off());
        while (Off() * side > 1)
        {
            Run(Vector3.Transform(Me.Transform.Forward, Maths.Yaw(side * 70)));
            yield return null;
        }
        ReleaseStick();

        float Off() => Maths.DeltaAngle(Me.Transform.Angles.Y, yaw);
    }

    /// <summary>Presses or releases one of the buttons "Pass", "Shoot" and "Special".</summary>
    protected void Hold(string button, bool down = true) =>
        SetKey(Input.KeysOf(button)[Skill.UsedDevice == InputDevice.Gamepad ? 1 : 0], down);

    protected void Release(string button) => Hold(button, down: false);

    protected IEnumerable Tap(string button) => HoldFor(button, TapSeconds);

    protected IEnumerable HoldFor(string button, float seconds)
    {
        Hold(button);
        yield return null;
        yield return Pause(seconds - GameDriver.FrameSeconds);
        Release(button);
        yield return null;
    }

    /// <summary>
    /// Holds "Pass" or "Shoot" until the power meter reaches a power from 0 to 1, with the bot's timing error.
    /// </summary>
    protected IEnumerable Kick(string button, float power) =>
        HoldFor(button, power / KickPowerPerSecond + GameDriver.FrameSeconds + RandomError(Skill.ReleaseErrorSeconds));

    /// <summary>
    /// Turns the arrow of a set piece to a yaw (0 is +x, 90 is -z) and an elevation, both in degrees, with the bot's
    /// aim error.
    /// </summary>
    protected IEnumerable Aim(float yaw, float elevation)
    {
        var arrow = CurrentGame.ShootingArrow;
        float baseYaw = arrow.Transform.Angles.Y;
        yield return TurnArrow(
            arrow.ClampX(Maths.DeltaAngle(baseYaw, yaw) + RandomError(Skill.AimErrorDegrees)),
            arrow.PointsAtViewer ? -Vector2.UnitX : Vector2.UnitX,
            ArrowYaw
        );
        yield return TurnArrow(
            arrow.ClampY(elevation + RandomError(Skill.AimErrorDegrees)),
            Vector2.UnitY,
            () => CurrentGame.ShootingAngle.Y
        );

        float ArrowYaw() => Maths.DeltaAngle(0, arrow.arrowShadow.LocalAngles.Y);
    }

    /// <summary>Aims a set piece so that a kick of this power flies through a point.</summary>
    protected IEnumerable AimAt(Vector3 point, float power)
    {
        var way = point - Ball.Position;
        return Aim(Maths.YawOf(way) - 90, SetPieceFlight.ElevationFor(way.Flat().Length(), point.Y, power));
    }

    /// <summary>Aims, kicks, and waits until the ball is on its way.</summary>
    protected IEnumerable KickAt(Vector3 point, float power)
    {
        yield return AimAt(point, power);
        yield return Kick("Shoot", power);
        yield return WaitUntil(() => Ball.IsMoving, maxSeconds: 2);
    }

    IEnumerable TurnArrow(float targetDegrees, Vector2 axis, Func<float> currentDegrees)
    {
        const float nearEnough = .4f;
        float side = MathF.Sign(targetDegrees - currentDegrees());
        while ((targetDegrees - currentDegrees()) * side > nearEnough)
        {
            TiltStick(axis.X * side, axis.Y * side);
            yield return null;
        }
        ReleaseStick();
        yield return WaitForReaction();
    }

    void SetKey(Key key, bool down)
    {
        if (down)
        {
            scriptedInput.Press(key);
        }
        else
        {
            scriptedInput.Release(key);
        }
    }
}
