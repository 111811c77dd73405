namespace Strikora.Match;

partial class SoccerPlayer
{
    public bool MovePlayerTo(Vector3 destination, bool allowSprint) => throw new NotImplementedException();
    public void MoveAndChangeState(Vector3 dest, bool allowSprint) => throw new NotImplementedException();
    public void Stop(bool force) => throw new NotImplementedException();
    public void StopMovement(bool force) => throw new NotImplementedException();
    public void StopAll(bool force) => throw new NotImplementedException();
    public void SafeUnlock() => throw new NotImplementedException();
    public bool Walk() => throw new NotImplementedException();

    public void PassBall(Vector3 position) => throw new NotImplementedException();
    public void PassBall(SoccerPlayer? pasee, bool overridePassPosition, Vector3 pass) => throw new NotImplementedException();
    public void ThrowBall(Vector3 position) => throw new NotImplementedException();
    public void ThrowBall(SoccerPlayer? pasee) => throw new NotImplementedException();
    public void TacklePlayer(bool slide) => throw new NotImplementedException();
    public void SpecialMove() => throw new NotImplementedException();
    public void SetIsTackled() => Controller.SetIsTackled();
    public void ChangeState(PlayerState s) => throw new NotImplementedException();
    public void ChangeState(PlayerState s, bool force) => throw new NotImplementedException();
    /// <summary>Výbeh: onto the pitch before the match.</summary>
    public void Vybeh(Vector3 entry) => throw new NotImplementedException();
    /// <summary>Do šatne: to the dressing room.</summary>
    public void DoSatne() => throw new NotImplementedException();

    // ---- what the controller reports

    public void FinishMoving() => throw new NotImplementedException();
    public void FinishPassing() => throw new NotImplementedException();
    public void FinishThrowing() => throw new NotImplementedException();
    public void FinishTackling(bool slide) => throw new NotImplementedException();
    public void VybehFinished() => throw new NotImplementedException();
}
