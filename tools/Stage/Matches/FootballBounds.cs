namespace Strikora.Stage;

/// <summary>
/// Ranges for the means of match statistics, of both teams together. Each bound is about four standard deviations from the
/// usual mean, so that only a change to the football itself can leave the range. To find new bounds, run `stage football
/// --count 8 --seed N` with several seeds.
/// </summary>
static class FootballBounds
{
    static readonly Pairing computerAgainstItself = new("computers", 56);
    static readonly Pairing userAgainstEqualClub = new("good user", 32, "--user", "good");

    /// <summary>A good user with the weakest club against the strongest.</summary>
    static readonly Pairing userAgainstStrongestClub = new(
        "underdog",
        128,
        "--user",
        "good",
        "--home",
        "100",
        "--away",
        "9"
    );
    static readonly Pairing slidingTacklerAgainstEqualClub = new("slider", 16, "--user", "slider");

    public static readonly MeanRange[] All =
    [
        new(
            computerAgainstItself,
            "goals",
            .45,
            1.65,
            "Goals should be rare enough to be worth something, but not too rare."
        ),
        new(
            computerAgainstItself,
            "shots",
            4.8,
            7.2,
            "Each side should get to the other's goal, but not with every attack."
        ),
        new(
            computerAgainstItself,
            "passes",
            50,
            63,
            "Players should combine, neither run alone nor only pass the ball around."
        ),
        new(
            computerAgainstItself,
            "tackles",
            1,
            2.7,
            "Whoever keeps the ball too long should lose it, but not at once."
        ),
        new(computerAgainstItself, "throw-ins", .52, 1.6, "The ball should go over the touch lines, too."),
        new(computerAgainstItself, "corners", .25, 1.3, "Keepers and posts should turn some shots behind the line."),
        new(computerAgainstItself, "goal kicks", .9, 2.1, "Some shots should miss, but not most."),
        new(userAgainstEqualClub, "goals", 1, 2.6, "Keepers should neither let everything in nor hold everything."),
        new(userAgainstEqualClub, "shots", 4, 6.6, "The computer should let the user shoot, but not too easily."),
        new(userAgainstEqualClub, "passes", 53, 66, "Passing should be the user's best way forward."),
        new(userAgainstEqualClub, "tackles", 1.3, 3.5, "Both teams should be able to win the ball back."),
        new(userAgainstEqualClub, "points", 1.95, 2.97, "Who plays well should mostly win, but be able to lose."),
        new(
            userAgainstStrongestClub,
            "points",
            1.4,
            2.3,
            "Strong clubs should be strong, but not out of a good user's reach."
        ),
        new(
            userAgainstStrongestClub,
            "lead",
            .1,
            .83,
            "The same in goals, where a change shows sooner. Against an equal club the user wins by 1.4."
        ),
        new(
            userAgainstStrongestClub,
            "throw-ins",
            .45,
            1.15,
            "The ball should go over the touch lines with a user, too."
        ),
        new(
            slidingTacklerAgainstEqualClub,
            "slides",
            .75,
            3,
            "A slide in time should win the ball about every second time."
        ),
    ];
}
