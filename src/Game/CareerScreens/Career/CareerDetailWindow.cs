using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.CareerScreens;

/// <summary>What the career's panel tells about a stop.</summary>
public sealed class CareerDetailWindow
{
    const float TrophyDegreesASecond = 20;

    public required Label Title { get; init; }
    public required Label Description { get; init; }
    public required PlayButton PlayButton { get; init; }

    // One of these four shows.
    public required LevelPicture Practice { get; init; }
    public required MatchPicture Match { get; init; }
    public required Element Reward { get; init; }
    public required Element Club { get; init; }

    public required TrophyFigure Trophy { get; init; }
    public required Element ClaimedMark { get; init; }
    public required Image ClubCrest { get; init; }

    public void Show(CareerDefinition level, NodeState state, TeamDefinition? club)
    {
        var match = CareerStart.MatchOf(level);
        Club.Shown = level.Type == CareerNodeType.Interactive;
        Reward.Shown = level.Type == CareerNodeType.Reward;
        Match.Shown = match != null;
        Practice.Shown = !Club.Shown && !Reward.Shown && !Match.Shown;

        bool isLockedSpecial = level.Type == CareerNodeType.Special && state == NodeState.Locked;
        Title.Text = Club.Shown ? Loc.Get("label_pickteam") : level.LocalizedTitle;
        Description.Text = isLockedSpecial ? WhatOpens(level) : level.LocalizedDescription;
        PlayButton.Enabled = state != NodeState.Locked;
        PlayButton.Cost = 0;
        if (Club.Shown)
        {
            ShowClub(club);
        }
        else if (Reward.Shown)
        {
            ShowReward(level, state);
        }
        else
        {
            ShowLevel(level, match, club);
            PlayButton.Cost = CareerStart.CostOf(level, isCompleted: state == NodeState.Done);
        }
    }

    static string WhatOpens(CareerDefinition special)
    {
        if (!CareerProgress.TrophiesOfSpecials.TryGetValue(special.Id, out var trophies))
        {
            return special.LocalizedDescriptionLocked;
        }
        var names = trophies.Select(id => Database.Trophies.GetTrophyById(id)?.Title);
        return string.Format(CultureInfo.InvariantCulture, Loc.Get("career_unlock_trophy"), string.Join(" + ", names));
    }

    void ShowClub(TeamDefinition? club)
    {
        ClubCrest.Sprite = club?.Badge ?? "shirt";
        PlayButton.Text = Loc.Get("season_choose");
    }

    void ShowReward(CareerDefinition level, NodeState state)
    {
        bool isClaimed = state == NodeState.Done;
        Trophy.Model = Database.Trophies.GetTrophyByCareerId(level.Id, GameType.Pratcise)?.Mesh;
        Trophy.Won = isClaimed ? 1 : 0;
        Trophy.DegreesASecond = TrophyDegreesASecond;
        ClaimedMark.Shown = isClaimed;
        PlayButton.Text = Loc.Get("mainmenu_reward_claim");
        PlayButton.Enabled = state == NodeState.Open;

        // Its text says that the trophy is waiting.
        if (state != NodeState.Open)
        {
            Description.Text = isClaimed ? Loc.Get("label_completed") : "";
        }
    }

    void ShowLevel(CareerDefinition level, PratciseMatchDefinition? match, TeamDefinition? club)
    {
        PlayButton.Text = Loc.Get("pratcise_play");
        if (match == null)
        {
            Practice.Show(CareerStart.PracticeOf(level));
            return;
        }
        var opponent = club == null ? null : Database.Teams.GetTeamById(CareerStart.OpponentOf(match, club.ID));
        Match.Show(club, opponent, match.StartTime, match.HomeScore, match.AwayScore);
    }
}
