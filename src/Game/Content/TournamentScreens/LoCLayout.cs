using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Content;

/// <summary>The map of the League of Champions: night blue, with a round star counter and one panel for each tie.</summary>
static class LoCLayout
{
    const float TieCentreY = 30;
    const float DistanceFromLastLevelToStarCounter = 580;
    const float TieSpacing = 576;
    const float FirstLegY = 62;
    const float LegSpacing = 200;

    static readonly Vector2 tieSize = new(512, 740);
    static readonly string[] levelIcons = ["pass", "shoot", "trick", "defend", "glove", "goal"];

    public static readonly Template Template = new("League of champions", Build);

    static void Build(SceneObject owner)
    {
        var colour = Colours.LeagueOfChampions;
        var map = new CupMapLayout(owner, Backdrop.LeagueOfChampions, colour, new LoCProgress());
        var lastLevel = map.AddQualification(
            id => new LoCTeamNode(colour) { Id = id },
            (id, icon) => new LoCNode(colour, icon) { Id = id },
            levelIcons,
            linkTeam: false
        );

        map.CurrentX += DistanceFromLastLevelToStarCounter;
        var dial = map.Map.Content.Add(
            new LoCFinalNode(CupMapLayout.PlaceAt(map.CurrentX, TieCentreY, new(LoCFinalNode.Diameter)), colour)
            {
                RequiredStars = Core.LoCRequiredStarsToQualify,
            }
        );
        map.Map.AddLink(lastLevel, dial, open: false);
        foreach (var link in map.Map.Links)
        {
            link.ShowsLockedPart = false;
        }

        map.CurrentX += 110;
        Element before = dial;
        foreach (var legs in map.MatchIds.Index().Chunk(2))
        {
            map.CurrentX += TieSpacing;
            var tie = map.Map.Content.Add(
                new LoCMatchInfo(CupMapLayout.PlaceAt(map.CurrentX, TieCentreY, tieSize), colour)
            );
            map.Map.AddLink(before, tie, open: false);
            before = tie;
            foreach (var (num, id) in legs)
            {
                var leg = new LoCMatchNode(colour, tie)
                {
                    Id = id,
                    Num = num,
                    Title = () => LoCUI.LoCMatchTitle(num),
                };
                float row = num == LoCUI.FinalLegIndex ? .5f : num % 2;
                map.AddStop(leg, FirstLegY + row * LegSpacing, linked: false);
            }
        }
        map.CurrentX += TieSpacing;
        var trophy = map.AddTrophy(new LoCTrophyNode { Id = map.TrophyId }, TieCentreY, linked: false);
        map.Map.AddLink(before, trophy, open: false);

        owner.Add(
            new LoCUI
            {
                Type = GameModeType.LOC,
                Parts = map.Parts,
                levelInfo = map.AddPanelContent(),
                qualificationGate = dial,
                bublinka = map.AddBubble(),
            }
        );
    }
}
