using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>Contents of the panel on a cup's map: a level, the choice of a team, a match or the trophy.</summary>
public sealed class CupPanelContent
{
    public required Label title;
    public required PlayButton playButton;

    public required Element normalModeCanvas;
    public required LevelPicture image;
    public required RankRows ranks;

    public required Element teamModeCanvas;
    public required Image teamLogo;

    public required Element matchModeCanvas;
    public required MatchPicture match;

    public required Element rewardModeCanvas;
    public required TrophyFigure trophy;

    public void ShowLevel(CupDefinition level, CupProgressNode item, int cost)
    {
        Show(normalModeCanvas, level.LocalizedTitle, "pratcise_play", canPress: item.Open);
        playButton.EnergyCost = cost;
        image.Show(Database.Pratcises.GetPratciseById(level.PratciseId));
        ranks.Show(level);
    }

    public void ShowTeam(TeamDefinition? team, string buttonKey)
    {
        Show(teamModeCanvas, Loc.Get("label_pickteam"), buttonKey, canPress: true);
        teamLogo.Sprite = team?.Badge ?? "shirt";
    }

    /// <summary>Shows the page for a match. The caller then fills <see cref="match"/>.</summary>
    public void ShowMatch(string round, bool canPlay) => Show(matchModeCanvas, round, "match_preview", canPlay);

    public void ShowTrophy(TrophyDefinition prize, CupProgressNode item)
    {
        Show(rewardModeCanvas, prize.Title, "mainmenu_reward_claim", canPress: item.IsPending);
        trophy.ModelName = prize.MatchModel;
        trophy.ColourAmount = item.Open ? 1 : 0;
    }

    void Show(Element layout, string heading, string buttonKey, bool canPress)
    {
        foreach (var one in (Element[])[normalModeCanvas, teamModeCanvas, matchModeCanvas, rewardModeCanvas])
        {
            one.Shown = one == layout;
        }
        title.Text = heading;
        playButton.Text = Loc.Get(buttonKey);
        playButton.Enabled = canPress;
        playButton.EnergyCost = 0;
    }
}
