namespace Strikora.Match;

static class BadgeExtensions
{
    /// <summary>Shows a team's crest or flag and its name on a badge.</summary>
    public static void Show(this Foundation.Team badge, TeamDefinition team, string name)
    {
        if (team.Flag is { } flag)
        {
            badge.SetLogo(flag);
            badge.SetLogo2(flag);
        }
        badge.SetName(name);
    }
}
