namespace Strikora.Campaigns;

/// <summary>Prints how fast average players earn coins, kits, levels and trophies in their first month.</summary>
static class Month
{
    const int Days = 30;
    static readonly (int From, int To)[] spans = [(1, 1), (2, 2), (3, 3), (4, 5), (6, 10), (11, 20), (21, 30)];

    public static void Print(int players, TextWriter output)
    {
        var days = Enumerable
            .Range(0, Days + 1)
            .Select(_ => new List<(int Coins, int Kits, int Claims, int Level, int News, int Cups)>())
            .ToArray();
        output.WriteLine("day  earned  coins  kits  claims  level  division  what happened");
        for (int player = 1; player <= players; player++)
        {
            using var life = new Life(new(player));
            for (int day = 1; day <= Days; day++)
            {
                if (!life.Day(day))
                {
                    continue;
                }
                days[day].Add((life.Earned, life.Kits, life.Claims, life.Level, life.News.Count, life.CupsWon));
                if (player == 1)
                {
                    output.WriteLine(
                        $"{day, 3}{life.Earned, 8}{Currency.Instance.Coins, 7}{life.Kits, 6}{life.Claims, 8}{life.Level, 7}{life.Division, 10}  {string.Join(", ", life.News)}"
                    );
                }
            }
        }
        output.WriteLine(
            $"\n{players} players     earned   kits  claims  level  events  cups won  days without events or claims"
        );
        foreach (var (from, until) in spans)
        {
            var all = days[from..(until + 1)].SelectMany(d => d).ToArray();
            output.WriteLine(
                $"day {from, 2} to {until, -8}{all.Average(d => d.Coins), 8:F0}{all.Average(d => d.Kits), 7:F1}{all.Average(d => d.Claims), 8:F1}{all.Average(d => d.Level), 7:F1}{all.Average(d => d.News), 8:F1}{all.Average(d => d.Cups), 10:F1}{100.0 * all.Count(d => d.News + d.Claims == 0) / all.Length, 8:F0} %"
            );
        }
    }
}
