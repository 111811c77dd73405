using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>A team's eleven players with number and position.</summary>
public sealed class TeamRoster : Panel
{
    public static readonly IReadOnlyList<string> Positions =
    [
        "GK",
        "DL",
        "DC",
        "DC",
        "DR",
        "ML",
        "MC",
        "MC",
        "MR",
        "FC",
        "FC",
    ];

    const float TextHeight = 50;

    readonly List<QuickMatchRosterPlayer> lines = [];

    public TeamRoster(Place place)
        : base(place, plain: true)
    {
        for (int i = 0; i < RosterEntry.TeamSize; i++)
        {
            var line = Add(new QuickMatchRosterPlayer(Place.Row(i, RosterEntry.TeamSize)) { isOddLine = i % 2 == 1 });
            line.numText = line.AddLabel(Place.Left(20, 0, 56, TextHeight), TextStyle.RowNumber, TextAlign.Centre);
            line.posText = line.AddLabel(Place.Left(86, 0, 52, TextHeight), TextStyle.Caption, TextAlign.Centre);
            line.nameText = line.AddLabel(Place.Fill(left: 154, right: 16), TextStyle.Row.WithSize(30));
            lines.Add(line);
        }
    }

    public void Show(int teamId)
    {
        foreach (var (index, player) in RosterEntry.OfTeam(teamId).Index())
        {
            lines[index].IsCaptain = player.IsCaptain;
            lines[index]
                .Setup(Positions[index], player.IsCaptain ? $"{player.Name} (C)" : player.Name, $"{player.Number}");
        }
    }
}
