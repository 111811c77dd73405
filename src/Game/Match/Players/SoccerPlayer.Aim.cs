namespace Strikora.Match;

/// <summary>
/// How accurate a player's shots are in a match. The user's calm shots go exactly where they are aimed; haste and power
/// make them less accurate.
/// </summary>
partial class SoccerPlayer
{
    // Standard deviation in degrees that each of these circumstances adds to the direction of a shot.
    const float Sprinting = 2.5f;
    const float Pressed = 4.5f;
    const float Unsettled = 2;
    const float TurnedAway = 6;
    const float FullForce = 5;
    const float FirstTouch = 6;
    const float FromBeside = 16;

    // Shots from beside the goal, past the goalkeeper at the near post: angles in degrees to the pitch's length between
    // which the error grows, and max distance in units from the goal line.
    const float FirstBeside = 45;
    const float FullyBeside = 70;
    const float NearGoalLine = 30;

    /// <summary>Distance in units within which opponents disturb the shooter.</summary>
    const float InHisFace = 4.5f;

    /// <summary>
    /// Seconds until the player controls a ball that he has won himself. He controls a team-mate's pass at once.
    /// </summary>
    const float Settles = .8f;

    /// <summary>Degrees that the player can turn for a shot without losing accuracy.</summary>
    const float EasyTurn = 35;
    const float MeasuredPower = .75f;

    /// <summary>Max error of a shot in degrees. Nobody misses the goal by as much as the corner flag.</summary>
    const float WildestShot = 25;

    /// <summary>
    /// Seconds after a team-mate's pass within which a shot counts as a first-time shot. The player has turned for it
    /// while he waited.
    /// </summary>
    const float FirstTime = .1f;

    float stray;

    /// <summary>Error in degrees of even the calmest shots of a computer player. The user aims for himself.</summary>
    float clumsiness;

    /// <summary>
    /// Calculates the error of a shot from the player's haste at the time of his decision. The kick itself comes a
    /// moment later.
    /// </summary>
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

    /// <summary>Adds the random error to the target of a shot.</summary>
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
