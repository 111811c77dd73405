using Engine.Interface;
using Strikora.CareerScreens;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The panel with the ladder of the daily challenges and its rewards.</summary>
static class LadderLayout
{
    const int PlayerCount = 11;
    const int DivisionCount = 5;
    const float ContentInset = 36;

    public static DailyChallengeLadder Build(SceneObject owner, Element parent)
    {
        var panel = parent.Add(
            new Panel(Place.RightColumn(50, Spacing.ContentTop, Spacing.BottomMargin, MapPanel.Width))
        );
        var note = panel.Add(new Element(Place.TopRow(88, 160, ContentInset, 34)));
        note.Add(new Image(Place.Left(0, 0, 26, 26), "promote", Colours.Claim));
        note.AddText(Place.Fill(left: 34), "challenge_firstup", TextStyle.Note, colour: Colours.Claim);
        var table = panel.Add(new Element(Place.Fill(ContentInset, 226, ContentInset, 30)));
        var rewards = panel.Add(new Element(table.Place));
        return owner.Add(
            new DailyChallengeLadder
            {
                root = panel,
                divisionBg = panel.Add(
                    new Image(Place.TopLeft(ContentInset + 52, 76, 110, 110) with { Pivot = new(.5f) })
                ),
                divisionName = panel.AddLabel(
                    Place.TopRow(32, 160, ContentInset, 56),
                    TextStyle.CardTitle.WithSize(48)
                ),
                promotionNote = note,
                leaderboardsButton = owner.Localize(
                    panel.Add(
                        new Tab(Place.TopLeft(ContentInset + 8, 146, 302, 68), "", Colours.DailyChallenge, "season")
                    ),
                    "challenge_ladder"
                ),
                rewardsButton = owner.Localize(
                    panel.Add(
                        new Tab(Place.TopRight(ContentInset + 8, 146, 302, 68), "", Colours.DailyChallenge, "gift")
                    ),
                    "challenge_rewards"
                ),
                leaderboardsObj = table,
                rewardsObj = rewards,
                players = [.. Enumerable.Range(0, PlayerCount).Select(i => AddPlayer(table, i))],
                specialModeInfos = [.. Enumerable.Range(0, DivisionCount).Select(i => AddReward(rewards, i))],
            }
        );
    }

    static Shape AddRow(Element list, int index, int count) =>
        list.Add(new Element(Place.Row(index, count)))
            .Add(new Shape(Place.Fill(bottom: 2), Colours.RowBackground(index), radius: 6));

    static LeaderboardPlayer AddPlayer(Element table, int index)
    {
        var row = AddRow(table, index, PlayerCount);
        var ownRowBorder = row.Add(new Shape(Place.Fill(), Colours.DailyChallenge, radius: 6));
        ownRowBorder.Add(new Shape(Place.Inset(3), Colours.Night, radius: 4));
        row.AddLabel(Place.LeftColumn(18, 0, 0, 56), TextStyle.RowNumber).Text = $"{index + 1}";
        var name = row.AddLabel(Place.Fill(left: 84, right: 150), TextStyle.Row);
        // Players type their names themselves, and markup in a name must have no effect.
        name.Paragraph.IgnoresMarkup = true;
        return new LeaderboardPlayer
        {
            playerName = name,
            points = row.AddLabel(Place.RightColumn(20, 0, 0, 124), TextStyle.RowNumber, TextAlign.Right),
            selectionBorder = ownRowBorder,
        };
    }

    static DailyChallengeModeInfo AddReward(Element list, int division)
    {
        var row = AddRow(list, division, DivisionCount);
        row.Add(new Image(Place.Left(14, 0, 88, 88), $"Divisions/{division}"));
        row.AddText(
            Place.Left(118, -26, 400, 30),
            $"division_{division}",
            TextStyle.Caption.InCapitals,
            colour: Colours.SecondaryText
        );
        return new DailyChallengeModeInfo
        {
            modeName = row.AddLabel(Place.Left(118, 16, 400, 50), TextStyle.CardTitle),
            icon = row.Add(new Image(Place.Right(26, 0, 62, 62), colour: Colours.DailyChallenge)),
        };
    }
}
