namespace Strikora.Menu;

/// <summary>The screen of a competition that is drawn for a chosen team: the season's table or the tournament's tree.</summary>
public abstract class CompetitionScreen : GameMode
{
    /// <summary>Shows the running competition, which the menu holds with its team.</summary>
    public abstract void Setup();

    /// <summary>The competition was given up.</summary>
    public abstract void Clear();

    public abstract void OpenTeamHub();

    public override void SetupMode()
    {
        base.SetupMode();
        if (Menu.Progress.HasCompetition(Type))
        {
            Setup();
        }
    }
}
