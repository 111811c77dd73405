namespace Strikora.Match;

partial class Team
{
    public void StartPlaying() => throw new NotImplementedException();
    public void StopAllPlayers(bool force, bool includeGoalkeeper) => throw new NotImplementedException();
    public void ForceStopAllPlayers() => throw new NotImplementedException();
    public void WalkAllPlayers() => throw new NotImplementedException();
    /// <summary>Everybody back to where he stands when his team defends.</summary>
    public void ResetAllPlayers() => throw new NotImplementedException();
    public void PenaltyPosition(FieldSide s, bool rotation) => throw new NotImplementedException();
    /// <summary>Places everybody for a corner; the answer is who takes it.</summary>
    public SoccerPlayer? ApplyCornerFormation(CornerKickFormation? f, Vector3 lookPos, bool attackers, FieldSide side, StadiumCornerSide cornerSide) => throw new NotImplementedException();
    /// <summary>Clears the touch lines for a throw-in.</summary>
    public void EnsureNobodyInAut(SoccerPlayer? exception) => throw new NotImplementedException();
    public void EnsureNobodyInCenter(Vector3 center) => throw new NotImplementedException();
    /// <summary>The losers gather at the end of the match.</summary>
    public void SeciHet() => throw new NotImplementedException();
    /// <summary>Places the winners around the trophy; the answer is who holds it.</summary>
    public SoccerPlayer? TrophyCelebration(int captainId) => throw new NotImplementedException();
    public void Celebrate(bool c) => Celebrate(c, null, null);
    public void Celebrate(bool c, SoccerPlayer? exceptFor) => throw new NotImplementedException();
    public void Celebrate(bool c, Vector3? celebrationPoint, SoccerPlayer? scorer) => throw new NotImplementedException();
    public void Cry(bool c) => throw new NotImplementedException();
    /// <summary>Výbeh: the players run onto the pitch, one after the other.</summary>
    public void Vybeh(Vector3 entryPos) => throw new NotImplementedException();
    public void StopVybeh() => throw new NotImplementedException();
    /// <summary>Do šatne: to the dressing room.</summary>
    public void DoSatne() => throw new NotImplementedException();
}
