namespace Strikora.Match;

/// <summary>
/// The settings of the next match or level and the results that the menu animates afterwards: the one record that
/// outlives scene changes. Here and everywhere "IsPc" means the human player, not the computer.
/// </summary>
public sealed class GameInfo : Component
{
    static GameInfo? _instance;

    public static GameInfo Instance =>
        _instance.Alive() ?? (_instance = World.Find<GameInfo>()) ?? new SceneObject("__GameInfo").Add<GameInfo>();

    public GameType GameType { get; private set; }
    public SpecialMode SpecialMode { get; private set; }
    public int Round { get; private set; }
    public int Stage { get; private set; }
    public int HomeTeamId { get; private set; } = 2;
    public bool HomeTeamIsPc { get; private set; } = true;
    public int AwayTeamId { get; private set; } = 32;
    public bool AwayTeamIsPc { get; private set; }
    /// <summary>The level node being played: of the career, the daily challenges or a cup.</summary>
    public int PratciseId { get; private set; }
    /// <summary>The career node that the map shows next after a won level.</summary>
    public int NextNodeId { get; set; }
    /// <summary>The map animates the played node on return.</summary>
    public bool CareerAnim { get; set; }
    public bool IsMatchLost { get; set; }
    public bool NodeUpdate { get; set; }
    public bool WasQualified { get; set; }
    public int NewStars { get; set; }
    public int OldStars { get; set; }
    public TeamType GetTeamType { get; private set; }
    public KitType HomeTeamKitType { get; private set; }
    public KitType AwayTeamKitType { get; private set; } = KitType.Away;
    public int HomeTeamKitId { get; private set; }
    public int AwayTeamKitId { get; private set; }
    /// <summary>0 lets the match alternate between the stadiums.</summary>
    public int StadiumID { get; private set; } = 1;
    /// <summary>0 random, 1 sun, 2 rain, 3 snow.</summary>
    public int WeatherID { get; private set; }
    public int MatchLength { get; private set; } = 1;
    public bool IsLevelsDebug { get; set; }
    public bool GoToShop { get; set; }

    protected override void OnWake()
    {
        _instance = _instance.Alive() ?? this;
        Object.Keep();
    }

    /// <summary>The result flags keep their values: the screens that read them clear them.</summary>
    public void ResetGame()
    {
        (GameType, SpecialMode, Round, Stage) = (GameType.Unknown, SpecialMode.None, 0, 0);
        (HomeTeamId, HomeTeamIsPc, HomeTeamKitType, HomeTeamKitId) = (0, true, KitType.Home, 0);
        (AwayTeamId, AwayTeamIsPc, AwayTeamKitType, AwayTeamKitId) = (0, false, KitType.Away, 0);
        (PratciseId, NextNodeId, CareerAnim, GetTeamType) = (0, 0, false, TeamType.Nation);
        (StadiumID, WeatherID, MatchLength) = (0, 0, 0);
    }

    public void SetQuickMatchGame(TeamType isClub) => (GameType, GetTeamType) = (GameType.QuickMatch, isClub);

    public void SetGameParams(int stadiumID, int weatherID, int matchLength, SpecialMode specialMode) =>
        (StadiumID, WeatherID, MatchLength, SpecialMode) = (stadiumID, weatherID, matchLength, specialMode);

    public void SetSeasonGame(int round)
    {
        if (round > 0) (Round, GameType) = (round, GameType.Season);
    }

    public void SetTournamentGame(int stage, int round)
    {
        if (stage >= 0 && round >= 0) (Stage, Round, GameType) = (stage, round, GameType.Tournament);
    }

    public void SetCopaGame(int id) => SetCopaGame(id, 0, 0);
    public void SetCopaGame(int id, int round, int stage) => SetCup(GameType.Copa, id, round, stage);
    public void SetEuroGame(int id) => SetEuroGame(id, 0, 0);
    public void SetEuroGame(int id, int round, int stage) => SetCup(GameType.Euro, id, round, stage);
    public void SetLoCGame(int id) => SetLoCGame(id, 0);
    public void SetLoCGame(int id, int stage) => SetCup(GameType.LoC, id, Round, stage);

    void SetCup(GameType cup, int id, int round, int stage)
    {
        (GameType, PratciseId, Round, Stage) = (cup, id, round, stage);
        CareerAnim = IsMatchLost = NodeUpdate = false;
    }

    public void SetChallengeGame(int id, SpecialMode mode) =>
        (PratciseId, GameType, SpecialMode, CareerAnim) = (id, GameType.DailyChallenge, mode, false);

    public void SetPratciseGame(int id) => (PratciseId, NextNodeId, GameType, CareerAnim) = (id, id, GameType.Pratcise, false);
    public void SetLevelsDebugGame(int id) => (PratciseId, GameType, IsLevelsDebug) = (id, GameType.DailyChallenge, true);

    public void SetHomeTeamId(int id, bool isPc, KitType kitType, int kitId) =>
        (HomeTeamId, HomeTeamIsPc, HomeTeamKitType, HomeTeamKitId) = (id, isPc, kitType, kitId);

    public void SetAwayTeamId(int id, bool isPc, KitType kitType, int kitId) =>
        (AwayTeamId, AwayTeamIsPc, AwayTeamKitType, AwayTeamKitId) = (id, isPc, kitType, kitId);
}
