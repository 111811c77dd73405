namespace Strikora.Match;

/// <summary>
/// How accurate a player's shots are in a match. The user's calm shots go exactly where they are aimed; haste and power
/// make them less accurate.
/// </summary>
partial class SoccerPlayer
{
    // Standard deviation in degrees that each of these circumstances adds to the direction of a shot.
    const float SprintingShotError = 2.5f;
    const float UnderPressureShotError = 4.5f;
    const float UncontrolledBallShotError = 2;
    const float TurnedAwayShotError = 6;
    const float FullPowerShotError = 5;
    const float FirstTimeShotError = 6;
    const float BesideGoalShotError = 16;

    // Shots from beside the goal become less accurate. Angles in degrees to the pitch's length between which the error
    // grows, and max distance in units from the goal line.
    const float BesideGoalMinDegrees = 45;
    const float BesideGoalMaxDegrees = 70;
    const float BesideGoalMaxDistance = 30;

    /// <summary>Distance in units within which opponents disturb the shooter.</summary>
    const float OpponentPressureDistance = 4.5f;

    /// <summary>
    /// Seconds until the player controls a ball that he has won himself. He controls a team-mate's pass at once.
    /// </summary>
    const float SecondsUntilBallControlled = .8f;

    /// <summary>Degrees that the player can turn for a shot without losing accuracy.</summary>
    const float MaxAccurateTurnDegrees = 35;
    const float MaxAccuratePower = .75f;

    /// <summary>Max error of a shot in degrees. Without this limit, some shots would fly towards the corner flag.</summary>
    const float MaxShotErrorDegrees = 25;

    /// <summary>
    /// Seconds after a team-mate's pass within which a shot counts as a first-time shot. While he waited for the ball, the
    /// player has turned to the goal.
    /// </summary>
    const float MaxFirstTimeShotSeconds = .1f;

    float shotErrorDegrees;

    /// <summary>Error in degrees of even the calmest shots of a computer player. The user's players have none.</summary>
    float baseShotErrorDegrees;

    /// <summary>
    /// Calculates the error of a shot from the player's haste when he decides to shoot. The kick itself comes a moment
    /// later.
    /// </summary>
    void CalculateShotError(Vector3 target)
    {
        if (Match is null)
        {
            return;
        }
        shotErrorDegrees = IsPlayerControlled ? 0 : baseShotErrorDegrees;
        float toGoalLine =
            PitchDimensions.HalfLength - (ParentTeam.FieldSide == FieldSide.Left ? Position.X : -Position.X);
        if (toGoalLine < BesideGoalMaxDistance)
        {
            float degreesBeside = Maths.Angle(Vector3.UnitX, Vector3.Abs((target - Position).Flat()));
            shotErrorDegrees +=
                BesideGoalShotError * Maths.InverseLerp(BesideGoalMinDegrees, BesideGoalMaxDegrees, degreesBeside);
        }
        shotErrorDegrees += Controller.IsSprinting ? SprintingShotError : 0;
        shotErrorDegrees +=
            UnderPressureShotError
            * Maths.InverseLerp(
                OpponentPressureDistance,
                OpponentPressureDistance / 2,
                ParentTeam.DistanceToOpponents(Position)
            );
        bool isFromTeamMate = Ball is { AssisterId: not 0 };
        if (isFromTeamMate && secondsSinceBallChange < MaxFirstTimeShotSeconds)
        {
            shotErrorDegrees += FirstTimeShotError;
            return;
        }
        if (!isFromTeamMate)
        {
            shotErrorDegrees +=
                UncontrolledBallShotError * Maths.InverseLerp(SecondsUntilBallControlled, 0, secondsSinceBallChange);
        }
        float turn = Maths.Angle(Transform.Forward, (target - Position).Flat());
        shotErrorDegrees += TurnedAwayShotError * Maths.InverseLerp(MaxAccurateTurnDegrees, 90, turn);
    }

    Vector3 AddShotError(Vector3 target)
    {
        if (Match is null)
        {
            return target;
        }
        float degrees =
            RandomError * (shotErrorDegrees + (FullPowerShotError * Maths.InverseLerp(MaxAccuratePower, 1, shotPower)));
        return Position
            + Vector3.Transform(
                target - Position,
                Maths.Yaw(Math.Clamp(degrees, -MaxShotErrorDegrees, MaxShotErrorDegrees))
            );
    }

    /// <summary>A random error: roughly normal, with mean 0 and standard deviation 1.</summary>
    static float RandomError => 2 * (GameRandom.Value + GameRandom.Value + GameRandom.Value) - 3;
}
