namespace Strikora.Stage;

/// <summary>Checks that the players in the picture belong to the team whose line-up is shown before a match.</summary>
sealed class LineUpWatcher : Watcher
{
    /// <summary>Distance in units up to which a player is large enough to be recognised.</summary>
    const float FarthestKnown = 70;

    static readonly (string Panel, TeamSide Side)[] lineUps = [("stage 2", TeamSide.Home), ("stage 4", TeamSide.Away)];

    readonly int[] framesOfOwn = new int[lineUps.Length];
    readonly int[] framesOfOthers = new int[lineUps.Length];
    MatchDay? intro;

    public override void Look()
    {
        if (Game.Instance is not { ShowsLineUps: true } match)
        {
            return;
        }
        intro = intro.Alive() ?? World.Find<MatchDay>();
        for (int i = 0; i < lineUps.Length; i++)
        {
            if (intro?.animator.Is(lineUps[i].Panel) != true)
            {
                continue;
            }
            var own = lineUps[i].Side == TeamSide.Home ? match.teamA : match.teamB;
            int more = CountInPicture(own) - CountInPicture(match.OtherTeam(own));
            framesOfOwn[i] += more > 0 ? 1 : 0;
            framesOfOthers[i] += more < 0 ? 1 : 0;
        }
    }

    public override void End()
    {
        for (int i = 0; i < lineUps.Length; i++)
        {
            if (framesOfOthers[i] > framesOfOwn[i])
            {
                Tell(
                    $"while the line-up of the {lineUps[i].Side} team shows, the picture shows players of the other team"
                );
            }
        }
    }

    static int CountInPicture(Team team) =>
        team.Players.Count(man =>
            Engine.Drawing.Camera.Main?.WorldToViewport(man!.Position)
                is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 and < FarthestKnown }
        );
}
