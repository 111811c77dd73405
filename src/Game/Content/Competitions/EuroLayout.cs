using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Content;

/// <summary>The Euro's map: violet, with a plain star bar and large cards that carry their own Play button.</summary>
static class EuroLayout
{
    const float GateWidth = 480;
    const float MatchPitch = 440;

    static readonly float[] matchHeights = [-140, 170, -150, 170, -160, 130, -160];
    static readonly string[] levelIcons = ["cone", "target", "goal", "ball", "corner", "sprint", "dummy", "glove"];

    public static readonly Template Template = new("Euro", Build);

    static void Build(SceneObject owner)
    {
        var map = new CupMapLayout(owner, Backdrop.Euro, Colours.Euro, new EuroProgress());
        map.AddQualification(levelIcons, linkTeam: false, fullStarsColour: Colours.Reward);
        var slider = map.AddStarSlider(Core.EuroRequiredStarsToQualify, Colours.Euro);

        map.X += GateWidth;
        foreach (var (num, id) in map.MatchIds.Index())
        {
            map.X += MatchPitch;
            var node = new EuroMatchNode(Colours.Euro)
            {
                Id = id,
                Num = num,
                Title = () => EuroUI.EuroMatchTitle(num),
            };
            map.AddStop(node, matchHeights[num], linked: true);
        }
        map.X += MatchPitch;
        map.AddTrophy(CardFigure.Euro, "gamemode_euro", y: 130, linked: true);

        owner.Add(
            new EuroUI
            {
                type = GameModeType.Euro,
                Parts = map.Parts,
                levelInfo = map.AddInfo(),
                finalNode = slider,
                bublinka = map.AddBubble(),
            }
        );
    }
}
