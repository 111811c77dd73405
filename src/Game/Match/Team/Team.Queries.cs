namespace Strikora.Match;

partial class Team
{
    public int PlayerCount => Players.Length;
    public SoccerPlayer? GetPlayer(int index) => (uint)index < (uint)Players.Length ? Players[index] : null;
    public SoccerPlayer? GetClosestPlayer(Vector3 refPosition, BallOwner? skipPlayer, bool includeGoalkeeper) => throw new NotImplementedException();
    public SoccerPlayer? GetRandomPlayer(BallOwner? skipPlayer, bool includeGoalkeeper) => throw new NotImplementedException();
    public SoccerPlayer? GetPlayerByID(int id) => throw new NotImplementedException();
    public SoccerPlayer? GetKickoffPlayer() => throw new NotImplementedException();
    public SoccerPlayer? GetCornerKickShooter() => throw new NotImplementedException();
    public void ResetPenaltyShooters() => throw new NotImplementedException();
    public SoccerPlayer? GetPenaltyShooter() => throw new NotImplementedException();
    public bool HasBall => throw new NotImplementedException();
    public int OffsideLineX => throw new NotImplementedException();
}
