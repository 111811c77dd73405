namespace Strikora.Stage;

/// <summary>
/// What a match should bring, on average and both teams together. Each bound lies about four times as far from the usual
/// mean as chance moves it: another course of the same football stays within, and what leaves it plays another game. The
/// figures that `stage football --count 8 --seed N` shows for other seeds tell where new bounds belong.
/// </summary>
static class FootballBounds
{
    static readonly Pairing computers = new("computers", 56);
    static readonly Pairing equals = new("good user", 32, "--user", "good");

    /// <summary>With the weakest club against the strongest.</summary>
    static readonly Pairing underdog = new("underdog", 128, "--user", "good", "--home", "100", "--away", "9");
    static readonly Pairing slider = new("slider", 16, "--user", "slider");

    public static readonly Bound[] All =
    [
        new(computers, "goals", .45, 1.65, "Goals should be rare enough to be worth something, but not a wonder."),
        new(computers, "shots", 4.8, 7.2, "Each side should get to the other's goal, but not with every attack."),
        new(computers, "passes", 50, 63, "They should combine, neither run alone nor only pass it round."),
        new(computers, "tackles", 1, 2.7, "Whoever keeps the ball too long should lose it, but not at once."),
        new(computers, "throw-ins", .52, 1.6, "The ball should go over the touch lines, too."),
        new(computers, "corners", .25, 1.3, "Keepers and posts should turn some shots behind the line."),
        new(computers, "goal kicks", .9, 2.1, "Some shots should miss, but not most."),
        new(equals, "goals", 1, 2.6, "Keepers should neither let everything in nor hold everything."),
        new(equals, "shots", 4, 6.6, "The computer should neither leave him alone nor shut him out."),
        new(equals, "passes", 53, 66, "Passing should be his best way forward."),
        new(equals, "tackles", 1.3, 3.5, "Both should be able to win the ball back."),
        new(equals, "points", 1.95, 2.97, "Who plays well should mostly win, but be able to lose."),
        new(underdog, "points", 1.4, 2.3, "Strong clubs should be strong, but not out of a good user's reach."),
        new(underdog, "lead", .1, .83, "The same in goals, which tell it sooner: between equals he leads by 1.4."),
        new(underdog, "throw-ins", .45, 1.15, "The ball should go over the touch lines with a user, too."),
        new(slider, "slides", .75, 3, "A slide in time should win the ball about every second time."),
    ];
}
