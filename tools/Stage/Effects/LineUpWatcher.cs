namespace Strikora.Stage;

/// <summary>Checks that the players in the picture belong to the team whose line-up is shown before a match.</summary>
sealed class LineUpWatcher : EffectWatcher
{
    /// <summary>Distance in units up to which a player is large enough to be recognised.</summary>
    const float MaxRecognitionDistance = 70;

    static readonly (string Panel, TeamSide Side)[] lineUps = [("stage 2", TeamSide.Home), ("stage 4", TeamSide.Away)];

    readonly int[] framesShowingCorrectTeam = new int[lineUps.Length];
    readonly int[] framesShowingWrongTeam = new int[lineUps.Length];
    MatchDay? matchIntro;

    public override void Look()
    {
        if (Game.Instance is not { AreLineUpsShown: true } match)
        {
            return;
        }
        matchIntro = matchIntro.IfAlive() ?? World.Find<MatchDay>();
        for (int i = 0; i < lineUps.Length; i++)
        {
            if (matchIntro?.animator.Is(lineUps[i].Panel) != true)
            {
                continue;
            }
            var own = lineUps[i].Side == TeamSide.Home ? match.teamA : match.teamB;
            int more = CountPlayersInPicture(own) - CountPlayersInPicture(match.OtherTeam(own));
            framesShowingCorrectTeam[i] += more > 0 ? 1 : 0;
            framesShowingWrongTeam[i] += more < 0 ? 1 : 0;
        }
    }

    public override void FinishWatching()
    {
        for (int i = 0; i < lineUps.Length; i++)
        {
            if (framesShowingWrongTeam[i] > framesShowingCorrectTeam[i])
            {
                Report(
                    $"while the line-up of the {lineUps[i].Side} team shows, the picture shows players of the other team"
                );
            }
        }
    }

    static int CountPlayersInPicture(Team team) =>
        team.Players.Count(man =>
            Engine.Drawing.Camera.Main?.WorldToViewport(man!.Position)
                is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 and < MaxRecognitionDistance }
        );
}
