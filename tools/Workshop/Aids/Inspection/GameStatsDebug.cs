using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Shows both teams' statistics during a match, for tuning the computer's play.</summary>
public sealed class GameStatsDebug : Component
{
    public required Label homePosession;
    public required Label awayPosession;
    public required Label homeShots;
    public required Label awayShots;
    public required Label homeShotsTarget;
    public required Label awayShotsTarget;
    public required Label homePasses;
    public required Label awayPasses;
    GameStats? _stats;

    protected override void OnStart() => _stats = GameStats.Instance;

    protected override void OnUpdate()
    {
        if (_stats.IfAlive() != null)
        {
            UpdateDebug();
        }
    }

    public void UpdateDebug()
    {
        var home = _stats!.Stats(TeamSide.Home);
        var away = _stats.Stats(TeamSide.Away);
        float total = home.GetPossessionTotal + away.GetPossessionTotal;
        int Share(GameTeamStats side) =>
            total > 0 ? (int)MathF.Round(side.GetPossessionTotal * 100 / total, MidpointRounding.ToEven) : 0;
        Show(homePosession, Share(home));
        Show(awayPosession, Share(away));
        Show(homeShots, home.GetShotsTotal);
        Show(awayShots, away.GetShotsTotal);
        Show(homeShotsTarget, home.GetShotsOnTargetTotal);
        Show(awayShotsTarget, away.GetShotsOnTargetTotal);
        Show(homePasses, home.GetPassesCompleted);
        Show(awayPasses, away.GetPassesCompleted);
    }

    static void Show(Label? label, int value) => label?.Text = value.ToString(CultureInfo.InvariantCulture);
}
