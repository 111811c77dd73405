namespace Strikora.Match;

/// <summary>
/// How accurate a player's shots are in a match. The user's calm shots go exactly where they are aimed; haste and power
/// make them less accurate.
/// </summary>
partial class SoccerPlayer
{
    // Errors of a shot's direction in degrees (standard deviation). If several of these circumstances apply, their errors
    // add up.
    const float SprintingShotErrorDegrees = 2.5f;
    const float UnderPressureShotErrorDegrees = 4.5f;
    const float UncontrolledBallShotErrorDegrees = 2;
    const float TurnedAwayShotErrorDegrees = 6;
    const float FullPowerShotErrorDegrees = 5;
    const float FirstTimeShotErrorDegrees = 6;
    const float BesideGoalShotErrorDegrees = 16;

    // Where shots from beside the goal lose accuracy: at which angles to the length of the pitch, and up to which distance
    // from the goal line.
    const float BesideGoalErrorStartDegrees = 45;
    const float BesideGoalFullErrorDegrees = 70;
    const float BesideGoalMaxLineDistance = 30;

    /// <summary>Distance in units within which opponents disturb the shooter.</summary>
    const float OpponentPressureDistance = 4.5f;

    /// <summary>Seconds until the player controls a ball that he hasn't received from a team-mate.</summary>
    const float SecondsUntilBallControlled = .8f;

    /// <summary>Degrees that the player can turn for a shot without losing accuracy.</summary>
    const float MaxAccurateTurnDegrees = 35;
    const float MaxAccuratePower = .75f;

    /// <summary>Max error of a shot in degrees. Without this limit, some shots would fly towards the corner flag.</summary>
    const float MaxShotErrorDegrees = 25;

    /// <summary>Max seconds between receiving a team-mate's pass and a shot that counts as a first-time shot.</summary>
    const float MaxFirstTimeShotSeconds = .1f;

    float shotErrorDegrees;

    /// <summary>Error in degrees of even the calmest shots of a computer player. The user's players have none.</summary>
    float baseShotErrorDegrees;

    /// <summary>
    /// Calculates how inaccurate a shot is when the player decides to shoot, which is a moment before the kick.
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
        if (toGoalLine < BesideGoalMaxLineDistance)
        {
            float degreesBeside = Maths.Angle(Vector3.UnitX, Vector3.Abs((target - Position).Flat()));
            shotErrorDegrees +=
                BesideGoalShotErrorDegrees
                * Maths.InverseLerp(BesideGoalErrorStartDegrees, BesideGoalFullErrorDegrees, degreesBeside);
        }
        shotErrorDegrees += Controller.IsSprinting ? SprintingShotErrorDegrees : 0;
        shotErrorDegrees +=
            UnderPressureShotErrorDegrees
            * Maths.InverseLerp(
                OpponentPressureDistance,
                OpponentPressureDistance / 2,
                ParentTeam.DistanceToOpponents(Position)
            );
        bool isFromTeamMate = Ball is { AssisterId: not 0 };
        if (isFromTeamMate && secondsSincePossessionChange < MaxFirstTimeShotSeconds)
        {
            shotErrorDegrees += FirstTimeShotErrorDegrees;
            return;
        }
        if (!isFromTeamMate)
        {
            shotErrorDegrees +=
                UncontrolledBallShotErrorDegrees
                * Maths.InverseLerp(SecondsUntilBallControlled, 0, secondsSincePossessionChange);
        }
        float turn = Maths.Angle(Transform.Forward, (target - Position).Flat());
        shotErrorDegrees += TurnedAwayShotErrorDegrees * Maths.InverseLerp(MaxAccurateTurnDegrees, 90, turn);
    }

    Vector3 AddShotError(Vector3 target)
    {
        if (Match is null)
        {
            return target;
        }
        float degrees =
            RandomError
            * (shotErrorDegrees + (FullPowerShotErrorDegrees * Maths.InverseLerp(MaxAccuratePower, 1, shotPower)));
        return Position
            + Vector3.Transform(
                target - Position,
                Maths.Yaw(Math.Clamp(degrees, -MaxShotErrorDegrees, MaxShotErrorDegrees))
            );
    }

    /// <summary>A random error: roughly normal, with mean 0 and standard deviation 1.</summary>
    static float RandomError => 2 * (GameRandom.Value + GameRandom.Value + GameRandom.Value) - 3;
}
