using Engine.Drawing;

namespace Strikora.Match;

// Crests, scores and players of both sides.
partial class Game
{
    int _teamsCreating;
    int _logoLoadingCount;

    IEnumerator<Wait> LoadFlags()
    {
        _logoLoadingCount = 0;
        foreach (var team in new[] { teamADef, teamBDef })
        {
            if (!team.GetOrLoadFlag(out _, _ => _logoLoadingCount--))
            {
                _logoLoadingCount++;
            }
            // The Copa's goal banner shows the alternate flag.
            if (Info.GameType == GameType.Copa && !team.GetOrLoadAltFlag(out _, _ => _logoLoadingCount--))
            {
                _logoLoadingCount++;
            }
        }
        yield return Wait.For(Run(Loading(() => _logoLoadingCount <= 0)));
    }

    void ShowTeams()
    {
        int homeScore = uiGameScore.HomeScore;
        int awayScore = uiGameScore.AwayScore;
        if (_secondHalfStart)
        {
            ShowBoards(teamBDef, awayScore, teamADef, homeScore);
        }
        else
        {
            ShowBoards(teamADef, homeScore, teamBDef, awayScore);
        }
        uiGameScore.SetHomeTeam(teamADef);
        uiGameScore.SetAwayTeam(teamBDef);
        uiGameScore.SetAlpha(1, instant: true);
        uiGameResultWindow.SetTeams(teamADef, teamBDef);
    }

    void ShowBoards(TeamDefinition left, int leftScore, TeamDefinition right, int rightScore)
    {
        fieldOverlay.SetHomeTeam(left.Flag, leftScore);
        fieldOverlay.SetAwayTeam(right.Flag, rightScore);
    }

    IEnumerator<Wait> CreateTeams()
    {
        _teamsCreating = 2;
        Info.KeepKitsApart(teamADef, teamBDef);
        TeamJersey[] worn =
        [
            KitChoice.Of(teamADef, Info.HomeTeamKitType, Info.HomeTeamKitId),
            KitChoice.Of(teamBDef, Info.AwayTeamKitType, Info.AwayTeamKitId),
        ];
        var homeKeeper = Database.Teams.GetRandomGoalieJersey(out int homeKit, -1, brankarGeneration, worn);
        var awayKeeper = Database.Teams.GetRandomGoalieJersey(out _, homeKit, brankarGeneration, worn);
        var homeLoad = homeKeeper.Load();
        var awayLoad = awayKeeper.Load();
        yield return Wait.For(Run(Loading(() => homeLoad.Done && awayLoad.Done)));
        var (left, right) = _secondHalfStart ? (FieldSide.Right, FieldSide.Left) : (FieldSide.Left, FieldSide.Right);
        CreateTeam(
            teamA,
            TeamSide.Home,
            left,
            selectedFormation,
            teamADef,
            EntryOf(left),
            homeLoad.Result,
            Info.HomeTeamKitType,
            Info.HomeTeamKitId,
            teamACaptain
        );
        CreateTeam(
            teamB,
            TeamSide.Away,
            right,
            selectedFormation,
            teamBDef,
            EntryOf(right),
            awayLoad.Result,
            Info.AwayTeamKitType,
            Info.AwayTeamKitId,
            teamBCaptain
        );
        yield return Wait.For(Run(Loading(() => _teamsCreating == 0 || teamA.CreationFailed || teamB.CreationFailed)));
        if (_teamsCreating > 0)
        {
            throw new InvalidOperationException("A team could not be created.");
        }
    }

    Vector3 EntryOf(FieldSide side) => _stadium.StadiumEntryPosition(side).Position;

    public void CreateTeam(
        Team team,
        TeamSide side,
        FieldSide fieldSide,
        FormationSO formation,
        TeamDefinition teamDef,
        Vector3 entryPosition,
        Texture? goalkeeperJersey,
        KitType kitType,
        int kitId,
        int captainId
    )
    {
        team.Setup(teamDef.ID, side, fieldSide);
        team.SetAI(ai);
        var keeper = Info.SpecialMode == SpecialMode.NoGoalies ? dummyBrankarTemplate : brankarTemplate;
        team.CreatePlayers(
            formation,
            playerTemplate,
            keeper,
            RegionFactory!,
            teamDef,
            entryPosition,
            goalkeeperJersey,
            kitType,
            kitId,
            captainId
        );
    }

    public void AfterCreateTeam(Team team)
    {
        if (Info.SpecialMode == SpecialMode.NoGoalies || team.Brankar is not { } keeper)
        {
            return;
        }
        var shadow = brankarShadowTemplate.Create<FollowShadowGoalie>(Transform);
        shadow.Setup();
        shadow.SetGoalie(keeper);
        shadow.UpdatePosition();
    }

    public void SetupPlayer(BallOwner parent, int teamId, TeamPlayerDefinition playerDef)
    {
        _matchStats.AddPlayer(teamId, playerDef.PlayerId);
        PlayerNames.RegisterPlayer(playerDef);
    }

    public void CreatingPlayersFinished(Team t) => _teamsCreating = Math.Max(0, _teamsCreating - 1);
}
