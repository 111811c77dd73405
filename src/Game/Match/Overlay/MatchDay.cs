using Engine.Interface;

namespace Strikora.Match;

/// <summary>The window with the line-ups before kick-off. It shows teams, ratings and players in several stages.</summary>
public sealed class MatchDay : GameWindow
{
    const float PlayerRowHeight = 60;

    /// <summary>Number of stages after which a tap ends the line-ups.</summary>
    public int tapsToEnd = 6;
    public required Label title;
    public required Foundation.Team homeTeam;
    public required Foundation.Team awayTeam;
    public TeamStat[] homeStats = [];
    public TeamStat[] awayStats = [];
    public Image[] homeFormationDresses = [];
    public Image[] awayFormationDresses = [];
    public Label[] homeFormationNumber = [];
    public Label[] awayFormationNumber = [];
    public Label[] homeFormationName = [];
    public Label[] awayFormationName = [];
    public required Element homePlayers;
    public required Element awayPlayers;
    public required Func<MatchDayPlayer> playerTemplate;
    public StateMachine animator = null!;
    public Colour goalkeeperColor = new(208, 255, 0);
    int tapCount = -1;
    bool _isShown;

    static Game Match => Game.Instance!;

    protected override void OnStart()
    {
        base.OnStart();
        ResetValues();
        Match.LineUps.SetupMatchDay(this);
    }

    public void SetTeams(TeamDefinition home, TeamDefinition away, int homeCaptainId, int awayCaptainId)
    {
        SetBadge(homeTeam, homeStats, home);
        SetFormation(home, homeCaptainId, homeFormationDresses, homeFormationNumber, homeFormationName, homePlayers);
        SetBadge(awayTeam, awayStats, away);
        SetFormation(away, awayCaptainId, awayFormationDresses, awayFormationNumber, awayFormationName, awayPlayers);
        title.Text = Loc.Get("game_matchday", Loc.NotTranslated);
    }

    static void SetBadge(Foundation.Team badge, TeamStat[] stats, TeamDefinition team)
    {
        badge.Show(team, team.Name);
        int[] values = [team.Stats.Attack, team.Stats.Midfield, team.Stats.Defense];
        for (int i = 0; i < stats.Length && i < values.Length; i++)
        {
            stats[i].SetValue(values[i]);
        }
    }

    public void SetFormation(
        TeamDefinition team,
        int captainId,
        Image[] dresses,
        Label[] numbers,
        Label[] names,
        Element playersParent
    )
    {
        playersParent.Clear();
        int pos = 0;
        foreach (var slot in Database.Players.GetPlayersByTeamId(team.ID, false))
        {
            var (number, first, last) = TeamCustomizationProgress.GetNumberAndNames(slot);
            if (slot.PlayerId == captainId)
            {
                last += " (C)";
            }
            if (pos < dresses.Length && pos < numbers.Length)
            {
                var shirt = dresses[pos].Colour = pos == 0 ? goalkeeperColor : Colour.White;
                numbers[pos].Colour =
                    (.299f * shirt.R + .587f * shirt.G + .114f * shirt.B) / 255 >= .5f ? Colour.Black : Colour.White;
                numbers[pos].Text = number.ToString(CultureInfo.InvariantCulture);
                if (pos < names.Length)
                {
                    names[pos].Text = last;
                }
            }
            var row = playersParent.Add(playerTemplate());
            row.Position += new Vector2(0, PlayerRowHeight * pos);
            row.SetPlayer(pos, first, last, number);
            pos++;
        }
    }

    public void Init()
    {
        Show();
        animator.Set("init");
    }

    public void ShowWindow()
    {
        if (_isShown)
        {
            return;
        }
        _isShown = true;
        Show();
        ResetValues();
        animator.Set("start");
    }

    /// <summary>Goes on to the next stage. Returns true after the last one.</summary>
    public bool Tap()
    {
        if (!_isShown)
        {
            ShowWindow();
            return false;
        }
        if (tapCount < 0)
        {
            return false;
        }
        animator.Reset("tap");
        animator.Set("tap");
        return ++tapCount >= tapsToEnd;
    }

    public void HideWindow()
    {
        if (!_isShown)
        {
            return;
        }
        _isShown = false;
        Hide();
    }

    public void ResetValues()
    {
        foreach (string trigger in new[] { "init", "tap", "start" })
        {
            animator.Reset(trigger);
        }
    }

    // ---- called by the animation of the window

    public void IncStage() => tapCount++;

    /// <summary>Called when a panel appears. If the camera's flight is behind, it skips to the given second.</summary>
    public void OnStageBegan(float flightTime)
    {
        if (_isShown)
        {
            Match.LineUps.SkipPreviewTo(flightTime);
        }
    }

    /// <summary>Called when the last stage ends. Closes the wipe that hides how the players take their positions.</summary>
    public void OnLastStageEnded()
    {
        if (_isShown)
        {
            Match.LineUps.StartWipe();
        }
    }

    public void PreviewFinishedResetPlayers()
    {
        if (_isShown)
        {
            Match.LineUps.MatchPreviewResetPlayers();
        }
    }

    public void PreviewFinished()
    {
        if (_isShown)
        {
            Match.LineUps.MatchPreviewFinished(tap: false);
        }
    }
}
