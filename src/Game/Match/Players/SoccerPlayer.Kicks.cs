namespace Strikora.Match;

partial class SoccerPlayer
{
    /// <summary>A shot at a point; during a set piece, the set piece.</summary>
    public void ShootBall(Vector3 position) => throw new NotImplementedException();
    /// <summary>The computer's corner or penalty.</summary>
    public void ShootBall() => throw new NotImplementedException();
    public void ShootBall(float shotPow) => throw new NotImplementedException();
    /// <summary>A goalkeeper puts the ball back into play.</summary>
    public void ShootBall(Vector3 position, bool fromGround) => throw new NotImplementedException();
    /// <summary>The user's goal kick.</summary>
    public void BrankarKickinShootBall() => throw new NotImplementedException();

    // ---- what the controller reports

    public void FinishShooting() => throw new NotImplementedException();
    public void FinishGoalKeeperKickin() => throw new NotImplementedException();
    public void ShootFinished(bool fromGround, bool pass) => throw new NotImplementedException();
}
