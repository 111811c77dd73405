namespace Strikora.Match;

/// <summary>
/// How surely his shots go where they are aimed. In a match whoever shoots calmly never misses his mark; haste and force
/// make it wider.
/// </summary>
partial class SoccerPlayer
{
    // Degrees by which each of these makes a shot stray, as a standard deviation.
    const float Sprinting = 2.5f;
    const float Pressed = 4.5f;
    const float Unsettled = 2;
    const float TurnedAway = 6;
    const float FullForce = 5;
    const float FirstTouch = 6;
    const float FromBeside = 16;

    // Between these degrees off the pitch's length a shot comes from beside the goal, past whoever guards the near post.
    const float FirstBeside = 45;
    const float FullyBeside = 70;
    const float NearGoalLine = 30;

    /// <summary>Opponents farther away than this don't trouble him.</summary>
    const float InHisFace = 4.5f;

    /// <summary>Seconds after which a ball that he has won lies ready. One that a team-mate sent him does at once.</summary>
    const float Settles = .8f;

    /// <summary>Degrees that he can turn into a shot without effort.</summary>
    const float EasyTurn = 35;
    const float MeasuredPower = .75f;

    /// <summary>Degrees. Nobody misses the goal by as much as the corner flag.</summary>
    const float WildestShot = 25;

    /// <summary>Within so many seconds of a team-mate's ball it is a first-time shot: he has turned into it while he waited.</summary>
    const float FirstTime = .1f;

    float stray;

    /// <summary>Degrees by which even his calm shots stray, if the computer plays him. The user aims for himself.</summary>
    float clumsiness;

    /// <summary>His haste as he makes up his mind. The kick itself comes a moment later.</summary>
    void MeasureHaste(Vector3 target)
    {
        if (Match is null)
        {
            return;
        }
        stray = IsPlayerControlled ? 0 : clumsiness;
        float toGoalLine = Sheet.HalfLength - (ParentTeam.FieldSide == FieldSide.Left ? Position.X : -Position.X);
        if (toGoalLine < NearGoalLine)
        {
            float beside = Maths.Angle(Vector3.UnitX, Vector3.Abs((target - Position).Flat()));
            stray += FromBeside * Maths.InverseLerp(FirstBeside, FullyBeside, beside);
        }
        stray += Controller.IsSprinting ? Sprinting : 0;
        stray += Pressed * Maths.InverseLerp(InHisFace, InHisFace / 2, ParentTeam.RoomAt(Position));
        bool isServed = Ball is { AssisterId: not 0 };
        if (isServed && timeSinceBall < FirstTime)
        {
            stray += FirstTouch;
            return;
        }
        if (!isServed)
        {
            stray += Unsettled * Maths.InverseLerp(Settles, 0, timeSinceBall);
        }
        float turn = Maths.Angle(Transform.Forward, (target - Position).Flat());
        stray += TurnedAway * Maths.InverseLerp(EasyTurn, 90, turn);
    }

    /// <summary>Where the shot really goes.</summary>
    Vector3 Strayed(Vector3 target)
    {
        if (Match is null)
        {
            return target;
        }
        float degrees = Mischance * (stray + (FullForce * Maths.InverseLerp(MeasuredPower, 1, shotPower)));
        return Position
            + Vector3.Transform(target - Position, Maths.Yaw(Math.Clamp(degrees, -WildestShot, WildestShot)));
    }

    /// <summary>A random error: roughly normal, with mean 0 and standard deviation 1.</summary>
    static float Mischance => 2 * (Chance.Value + Chance.Value + Chance.Value) - 3;
}
