using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.CareerScreens;

/// <summary>The career map's panel with details of the selected node.</summary>
public sealed class CareerDetailWindow
{
    const float TrophyDegreesPerSecond = 20;

    public required Label Title { get; init; }
    public required Label Description { get; init; }
    public required PlayButton PlayButton { get; init; }

    // Only one of these four elements shows, depending on the type of the node.
    public required LevelPicture Practice { get; init; }
    public required MatchPicture Match { get; init; }
    public required Element Reward { get; init; }
    public required Element Club { get; init; }

    public required TrophyFigure Trophy { get; init; }
    public required Element ClaimedMark { get; init; }
    public required Image ClubCrest { get; init; }

    public void Show(CareerDefinition level, NodeState state, TeamDefinition? club)
    {
        var match = CareerLevelStarter.MatchOf(level);
        SetType(level.Type, isMatch: match != null);
        SetDesc(level, state);
        SetButton(level, state, club);
        if (Club.Shown)
        {
            ClubCrest.Sprite = club?.Badge ?? "shirt";
        }
        else if (Reward.Shown)
        {
            SetReward(level, isClaimed: state == NodeState.Done);
        }
        else if (match != null)
        {
            SetMatch(match, club);
        }
        else
        {
            Practice.Show(CareerLevelStarter.PracticeOf(level));
        }
    }

    static string UnlockConditionText(CareerDefinition special)
    {
        if (!CareerProgress.TrophiesBySpecialLevel.TryGetValue(special.Id, out var trophies))
        {
            return special.LocalizedDescriptionLocked;
        }
        var names = trophies.Select(id => Database.Trophies.GetTrophyById(id)?.Title);
        return Loc.GetFormatted("career_unlock_trophy", string.Join(" + ", names));
    }

    void SetType(CareerNodeType type, bool isMatch)
    {
        Club.Shown = type == CareerNodeType.Interactive;
        Reward.Shown = type == CareerNodeType.Reward;
        Match.Shown = isMatch;
        Practice.Shown = !Club.Shown && !Reward.Shown && !Match.Shown;
    }

    void SetDesc(CareerDefinition level, NodeState state)
    {
        Title.Text = level.Type == CareerNodeType.Interactive ? Loc.Get("label_pickteam") : level.LocalizedTitle;
        Description.Text = (level.Type, state) switch
        {
            (CareerNodeType.Special, NodeState.Locked) => UnlockConditionText(level),

            // A trophy's description says that it can be claimed, so a locked trophy shows none.
            (CareerNodeType.Reward, NodeState.Locked) => "",
            (CareerNodeType.Reward, NodeState.Done) => Loc.Get("label_completed"),
            _ => level.LocalizedDescription,
        };
    }

    void SetButton(CareerDefinition level, NodeState state, TeamDefinition? club)
    {
        var (key, cost) = level.Type switch
        {
            _ when state != NodeState.Locked && CareerLevelStarter.RequiresClubChoice(level, club) => (
                "season_choose",
                0
            ),
            CareerNodeType.Reward => ("mainmenu_reward_claim", 0),
            _ => ("pratcise_play", CareerLevelStarter.EnergyCostOf(level, isCompleted: state == NodeState.Done)),
        };
        PlayButton.Text = Loc.Get(key);
        PlayButton.EnergyCost = cost;
        PlayButton.Enabled = level.Type == CareerNodeType.Reward ? state == NodeState.Open : state != NodeState.Locked;
    }

    void SetReward(CareerDefinition level, bool isClaimed)
    {
        Trophy.ModelName = Database.Trophies.GetTrophyByCareerId(level.Id, GameType.Pratcise)?.Mesh;
        Trophy.ColourAmount = isClaimed ? 1 : 0;
        Trophy.DegreesPerSecond = TrophyDegreesPerSecond;
        ClaimedMark.Shown = isClaimed;
    }

    void SetMatch(PratciseMatchDefinition match, TeamDefinition? club)
    {
        var opponent =
            club == null ? null : Database.Teams.GetTeamById(CareerLevelStarter.OpponentIdOf(match, club.ID));
        Match.Show(club, opponent, match.StartTime, match.HomeScore, match.AwayScore);
    }
}
