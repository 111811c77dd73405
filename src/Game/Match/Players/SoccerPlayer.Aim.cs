namespace Strikora.Match;

/// <summary>
/// How accurate a player's shots are in a match. The user's calm shots go exactly where they are aimed; haste and power
/// make them less accurate.
/// </summary>
partial class SoccerPlayer
{
    // Standard deviation in degrees that each of these circumstances adds to the direction of a shot.
    const float SprintingError = 2.5f;
    const float PressedError = 4.5f;
    const float UncontrolledBallError = 2;
    const float TurnedAwayError = 6;
    const float FullPowerError = 5;
    const float FirstTimeError = 6;
    const float BesideGoalError = 16;

    // Shots from beside the goal, past the goalkeeper at the near post: angles in degrees to the pitch's length between
    // which the error grows, and max distance in units from the goal line.
    const float BesideGoalMinDegrees = 45;
    const float BesideGoalMaxDegrees = 70;
    const float BesideGoalMaxDistance = 30;

    /// <summary>Distance in units within which opponents disturb the shooter.</summary>
    const float PressureDistance = 4.5f;

    /// <summary>
    /// Seconds until the player controls a ball that he has won himself. He controls a team-mate's pass at once.
    /// </summary>
    const float SecondsUntilControlled = .8f;

    /// <summary>Degrees that the player can turn for a shot without losing accuracy.</summary>
    const float EasyTurnDegrees = 35;
    const float MaxAccuratePower = .75f;

    /// <summary>Max error of a shot in degrees. Nobody misses the goal by as much as the corner flag.</summary>
    const float MaxShotErrorDegrees = 25;

    /// <summary>
    /// Seconds after a team-mate's pass within which a shot counts as a first-time shot. The player has turned for it
    /// while he waited.
    /// </summary>
    const float FirstTimeSeconds = .1f;

    float shotErrorDegrees;

    /// <summary>Error in degrees of even the calmest shots of a computer player. The user aims for himself.</summary>
    float baseErrorDegrees;

    /// <summary>
    /// Calculates the error of a shot from the player's haste at the time of his decision. The kick itself comes a
    /// moment later.
    /// </summary>
    void CalculateShotError(Vector3 target)
    {
        if (Match is null)
        {
            return;
        }
        shotErrorDegrees = IsPlayerControlled ? 0 : baseErrorDegrees;
        float toGoalLine =
            PitchDimensions.HalfLength - (ParentTeam.FieldSide == FieldSide.Left ? Position.X : -Position.X);
        if (toGoalLine < BesideGoalMaxDistance)
        {
            float degreesBeside = Maths.Angle(Vector3.UnitX, Vector3.Abs((target - Position).Flat()));
            shotErrorDegrees +=
                BesideGoalError * Maths.InverseLerp(BesideGoalMinDegrees, BesideGoalMaxDegrees, degreesBeside);
        }
        shotErrorDegrees += Controller.IsSprinting ? SprintingError : 0;
        shotErrorDegrees +=
            PressedError
            * Maths.InverseLerp(PressureDistance, PressureDistance / 2, ParentTeam.DistanceToOpponents(Position));
        bool isFromTeamMate = Ball is { AssisterId: not 0 };
        if (isFromTeamMate && secondsSinceBallChange < FirstTimeSeconds)
        {
            shotErrorDegrees += FirstTimeError;
            return;
        }
        if (!isFromTeamMate)
        {
            shotErrorDegrees +=
                UncontrolledBallError * Maths.InverseLerp(SecondsUntilControlled, 0, secondsSinceBallChange);
        }
        float turn = Maths.Angle(Transform.Forward, (target - Position).Flat());
        shotErrorDegrees += TurnedAwayError * Maths.InverseLerp(EasyTurnDegrees, 90, turn);
    }

    /// <summary>Adds the random error to the target of a shot.</summary>
    Vector3 AddShotError(Vector3 target)
    {
        if (Match is null)
        {
            return target;
        }
        float degrees =
            RandomError * (shotErrorDegrees + (FullPowerError * Maths.InverseLerp(MaxAccuratePower, 1, shotPower)));
        return Position
            + Vector3.Transform(
                target - Position,
                Maths.Yaw(Math.Clamp(degrees, -MaxShotErrorDegrees, MaxShotErrorDegrees))
            );
    }

    /// <summary>A random error: roughly normal, with mean 0 and standard deviation 1.</summary>
    static float RandomError => 2 * (GameRandom.Value + GameRandom.Value + GameRandom.Value) - 3;
}
