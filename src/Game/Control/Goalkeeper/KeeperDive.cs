using Engine.Animation;

namespace Strikora.Control;

/// <summary>A keeper's dive or catch: how far it carries him, which side it turns to the ball, and where his hands go.</summary>
sealed class KeeperDive(NewBrankarController keeper)
{
    const float TurnSpeed = 14;
    const float LongestStretch = 2.6f;

    /// <summary>What beats him from this height on passes over his hands, if he could reach so far.</summary>
    const float PassesOver = 2.7f;

    /// <summary>How many times as fast he dives when he has little time.</summary>
    const float QuickestDive = 1.3f;

    ProceduralAnimation? record;

    /// <summary>How many times as far as recorded it carries him aside.</summary>
    float stretch = 1;

    /// <summary>Where his hands go: to the ball, or short of it. None if he dives for another place.</summary>
    Vector3? aim;
    float untilContact = -1;
    float haste = 1;
    float? yaw;

    /// <summary>Where he expects the shot.</summary>
    public Vector3 Point { get; private set; }
    public bool IsMirrored { get; private set; }

    /// <summary>How many times as fast as recorded he dives, until his hands are there.</summary>
    public float Haste => untilContact > 0 ? haste : 1;

    /// <summary>He goes for the shot in the wrong way.</summary>
    public bool IsBeaten { get; private set; }

    /// <summary>He need not leave his feet: only his chest has to be there.</summary>
    public bool IsCatch => record is { BaseDistanceUnit: 0 };

    public void Expect(Vector3 shot)
    {
        Point = shot.WithY(keeper.DefaultY);
        aim = shot;
    }

    /// <param name="seconds">Until the shot passes him.</param>
    /// <param name="aside">The way to cover. His arms do the rest: only what lies beyond them is left to the body.</param>
    /// <param name="isRight">He dives for where the shot comes.</param>
    /// <param name="lacks">The way that he lacks to get there.</param>
    public void Choose(ProceduralAnimation dive, float seconds, float aside, bool isRight, float lacks = 0)
    {
        record = dive;
        haste = Math.Clamp(dive.EventTime / MathF.Max(.01f, seconds), 1, QuickestDive);
        float body = aside - lacks - dive.Reach;
        stretch = dive.BaseDistanceUnit > 0 ? Math.Clamp(body / dive.BaseDistanceUnit, 0, LongestStretch) : 1;
        IsBeaten = !isRight || lacks > 0;
        if (!isRight && lacks == 0)
        {
            aim = null;
        }
        else if (aim is { } shot && lacks > 0)
        {
            // His arms are too long to fall short of what passes near him: it goes over or under them.
            aim =
                body > 0
                    ? shot - (Point - keeper.Position).Flat().Unit() * lacks
                    : shot + new Vector3(0, shot.Y > PassesOver ? -lacks : lacks, 0);
        }
    }

    /// <param name="turns">His diving side turns to the ball.</param>
    public void Begin(bool mirror, bool turns)
    {
        IsMirrored = mirror;
        untilContact = record?.EventTime / haste ?? -1;
        yaw = turns ? YawTo(Point) : null;
    }

    float YawTo(Vector3 point)
    {
        var side = (point - keeper.Position).Flat().Unit() * (IsMirrored ? -1 : 1);
        return keeper.KeepsToLine || side == Vector3.Zero
            ? keeper.Transform.Angles.Y
            : Maths.YawOf(new(-side.Z, 0, side.X));
    }

    /// <summary>His hands have met the ball.</summary>
    public void Meet()
    {
        stretch = 1;
        untilContact = -1;
    }

    /// <summary>He is on his feet again.</summary>
    public void End() => yaw = null;

    /// <summary>Turns him, and gives the way that the clip carries him.</summary>
    public Vector3 Move(Step step)
    {
        float now = keeper.Transform.Angles.Y;
        float scale = record?.PositionScale ?? 1;
        var way = Vector3.Transform(new(step.Right * scale * stretch, 0, step.Forward * scale), Maths.Yaw(yaw ?? now));
        if (yaw is { } to)
        {
            keeper.Turning.By(Maths.DeltaAngle(now, to) * MathF.Min(1, TurnSpeed * Time.Delta));
        }
        return keeper.KeepsToLine ? way with { X = 0 } : way;
    }

    /// <summary>In the last moments his hands go to where the ball will be; then they bring it in.</summary>
    public void ReachForBall(Animator figure)
    {
        const float early = .26f;
        const float settled = .05f;
        const float longest = 3;
        var off = keeper.HasBall ? keeper.BallAtFeet.Gap : Vector3.Zero;
        if (untilContact > 0 && (untilContact -= Time.Delta) < early && figure.HasAnchor && aim is { } place)
        {
            float share = 1 - MathF.Max(0, untilContact - settled) / (early - settled);
            off = keeper.Transform.ToLocal(place) - (figure.Anchor - new Vector3(0, keeper.defaultY, 0));
            off *= Maths.SmoothStep(0, 1, share);

            // The farther aside his hands reach, the less far in front of him they can be.
            off.Z = 0;
            off.Z = -Math.Clamp(off.Length() * .9f, 0, 1.3f);
        }
        if (off.Length() > longest)
        {
            off = Vector3.Zero; // no arm is that long
        }
        figure.Hands.Off = Vector3.Lerp(figure.Hands.Off, off / Sheet.UnitsPerMetre, MathF.Min(1, 22 * Time.Delta));
    }
}
