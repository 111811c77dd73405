namespace Strikora.Match;

/// <summary>The names above the heads of whoever counts, and the seconds a goalkeeper may still hold the ball.</summary>
public sealed class PlayerNameDisplay : Component
{
    int _brankarTimer;
    bool brankarTimerEnable = true;

    public int BrankarTimer { set => _brankarTimer = value; }
    public bool TimerEnable { get => brankarTimerEnable; set => brankarTimerEnable = value; }
    public void ToggleTimer(bool t) => throw new NotImplementedException();
    public void RegisterPlayer(TeamPlayerDefinition playerDef) => throw new NotImplementedException();
}
