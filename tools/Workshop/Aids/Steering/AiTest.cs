/*
 * Runs teams of steered players around one ball and shares the distances between players with
 * them. OnStart sets up the teams, numbers the players and gives the first one the ball. Each
 * unpaused update measures all pairs before the teams think and move, so the distances are those
 * from the start of the update.
 */
namespace Strikora.Workshop;

/// <summary>
/// Tests how teams move by steering forces, without a match and its team AI. Space starts and pauses the test.
/// </summary>
sealed class AiTest : Component
{
    public required AiTestBall ball;
    public required AiTestTeam[] teams;

    /// <summary>The last measured distance between any two players.</summary>
    readonly Dictionary<int, PlayerInfo> playerInfo = [];
    AiTestPlayer[] allPlayers = [];
    int numTotalPlayers;
    bool _isPlaying;

    /// <summary>
    /// Finds nothing until the first unpaused update has measured the pairs.
    /// </summary>
    public bool TryGetPairInfo(AiTestPlayer a, AiTestPlayer b, out PlayerInfo info) =>
        playerInfo.TryGetValue(PairKey(a, b), out info);

    /// <summary>
    /// Ids run from 1 to the number of players, so each ordered pair has its own key. With 22
    /// players, (1, 2) gives 45 and (2, 1) gives 24.
    /// </summary>
    int PairKey(AiTestPlayer a, AiTestPlayer b) => a.id + b.id * numTotalPlayers;

    protected override void OnEnabled()
    {
        foreach (var team in teams)
        {
            AiTestBall.OwnerChanged += team.BallOwnerChanged;
        }
    }

    protected override void OnDisabled()
    {
        // The event is static and would otherwise go on calling these teams after the test is
        // disabled.
        foreach (var team in teams)
        {
            AiTestBall.OwnerChanged -= team.BallOwnerChanged;
        }
    }

    protected override void OnStart()
    {
        // Takes the first team's size for all, so teams need equally many players for the keys to
        // stay distinct.
        numTotalPlayers = teams[0].players.Length * teams.Length;
        for (int i = 0; i < teams.Length; i++)
        {
            teams[i].Setup(this, i + 1);
        }
        allPlayers = [.. teams.SelectMany(team => team.players)];
        for (int i = 0; i < allPlayers.Length; i++)
        {
            allPlayers[i].id = i + 1;
        }
        allPlayers[0].GiveBall(ball, recursive: true);
    }

    protected override void OnUpdate()
    {
        if (Input.Pressed(Key.Space))
        {
            _isPlaying = !_isPlaying;
            return;
        }
        if (!_isPlaying)
        {
            return;
        }
        MeasureDistances();
        foreach (var team in teams)
        {
            // All players of a team decide before any of them moves. The next team decides after
            // that.
            Array.ForEach(team.players, player => player.AI());
            Array.ForEach(team.players, player => player.Tick(Time.Delta));
        }
    }

    void MeasureDistances()
    {
        foreach (var a in allPlayers)
        {
            foreach (var b in allPlayers.Where(b => b != a))
            {
                playerInfo[PairKey(a, b)] = new(Vector3.Distance(a.Position, b.Position));
            }
        }
    }
}
