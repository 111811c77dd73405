using Strikora.Campaigns;

namespace Strikora.Tests.Progression;

/// <summary>
/// Everything from a fresh state to its last trophy, with the game killed after every step. The tool "Campaigns" does the
/// same a thousand times over.
/// </summary>
public class CampaignTests
{
    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Every_campaign_reaches_its_end_and_loses_nothing(int seed)
    {
        CareerWalk.Play(seed);
        CupWalk.Play<CopaProgress>(seed, TeamTypeFlag.Copa);
        CupWalk.Play<EuroProgress>(seed, TeamTypeFlag.Euro);
        CupWalk.Play<LoCProgress>(seed, TeamTypeFlag.LoC);
        SeasonWalk.Play(seed);
        TournamentWalk.Play(seed);
        LadderWalk.Play(seed);
        QuestWalk.Play(seed);
    }
}
