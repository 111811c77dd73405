namespace Strikora.Stage;

/// <summary>Something to watch: a match or a level that plays itself, always in the same way.</summary>
sealed record Show(string Name, int Seed, Action<GameDriver> Play)
{
    const int Home = 17;
    const int Away = 65;

    /// <summary>Longer than any match of the shortest length.</summary>
    const int MostSeconds = 60 * 10;

    /// <param name="userName">Who plays the home side through stick and buttons; none for the computer.</param>
    public static Show Match(int seed, string? userName, int seconds) =>
        new(
            $"match {seed}",
            seed,
            game =>
            {
                game.OpenMatch(info =>
                {
                    info.SetHomeTeamId(Home, userName != null, KitType.Home, 0);
                    info.SetAwayTeamId(Away, false, KitType.Away, 0);
                    info.SetGameParams(seed % 2 + 1, 0, 1, SpecialMode.None);
                });
                var user = userName == null ? null : User.Named(userName, game.Player);
                int last = (int)(Math.Min(seconds, MostSeconds) / GameDriver.FrameSeconds);
                for (int frame = 0; frame < last && Game.Instance is { } match; frame++)
                {
                    if (user != null)
                    {
                        user.Play(match, GameDriver.FrameSeconds);
                    }
                    else if (frame % 20 == 0)
                    {
                        game.Player.Strike(Key.Enter);
                    }
                    game.Frames();
                }
            }
        );

    public static Show Level(LevelNode node, Skill skill, int seed) =>
        new(
            $"{node}",
            seed,
            game =>
            {
                game.OpenLevel(node);
                new LevelRun(game, skill).Play();
            }
        );
}
