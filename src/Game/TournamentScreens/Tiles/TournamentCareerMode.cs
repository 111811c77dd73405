using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>The tournament's tile, which shows the name of the next round.</summary>
public sealed class TournamentCareerMode : CompetitionCareerMode
{
    protected override string BottomText =>
        Menu.Progress.GetTournamentProgress()?.GetStage(TeamId, cannotBePlayed: true) switch
        {
            null => "",
            >= 0 and int stage => StageNames.Of(stage),
            _ => Loc.Get("label_completed"),
        };
}
