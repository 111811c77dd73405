using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>A player's row in the team hub. After sorting, the row moves smoothly to its new position.</summary>
public sealed class UserProfileDetailRow : Element
{
    public const float ColumnWidth = 156;
    public const float ColumnsRightMargin = 20;

    static readonly Colour bg = new(0, 150, 235);

    readonly int numRows;
    EasedValue index;

    /// <param name="pointsColour">Colour of the player's points; null leaves out the flag and the statistics.</param>
    public UserProfileDetailRow(SquadPlayer player, int initialIndex, int numRows, Colour? pointsColour)
        : base(Place.Row(initialIndex, numRows))
    {
        Player = player;
        this.numRows = numRows;
        index = new(initialIndex);

        float roleRight = ColumnsRightMargin + (pointsColour == null ? 0 : 4 * ColumnWidth);
        float nameRight = roleRight + (pointsColour == null ? 70 : 136);
        Add(new Shirt(Place.Left(18, 0, 66, 66))).Show(player);
        this.AddLabel(
            Place.Fill(left: 98, right: nameRight),
            TextStyle.Row.WithSize(30),
            colour: Colours.SecondaryText
        ).Text = $"{player.FirstName} <color=#FFFFFFFF>{player.Surname}</color>".TrimStart();
        this.AddLabel(
            Place.RightColumn(roleRight, 0, 0, 60),
            TextStyle.Caption,
            TextAlign.Centre,
            Colours.SecondaryText
        ).Text = player.Role.ToString();
        if (pointsColour is { } colour)
        {
            Add(new Image(Place.Right(roleRight + 76, 0, 46, 46), player.Flag));
            AddNumber(3, player.Stats.MatchesPlayed, Colours.SecondaryText);
            AddNumber(2, player.Stats.Goals, Colour.White);
            AddNumber(1, player.Stats.Assists, Colour.White);
            AddNumber(0, player.Points, colour);
        }
    }

    public SquadPlayer Player { get; }

    /// <summary>Position of the row in the list, counted from 0.</summary>
    public int Index
    {
        get => (int)index.Target;
        set => index.AnimateTo(value, AnimationTiming.SlideInSeconds);
    }

    protected override void OnUpdate(float seconds)
    {
        index.Advance(seconds);
        Place = Place.Band(index.Value / numRows, (index.Value + 1) / numRows);
    }

    protected override void Draw(Brush brush) =>
        brush.Box(new(0, 0, Size.X, Size.Y), bg.ScaleAlpha(Index % 2 == 1 ? .25f : .125f));

    void AddNumber(int columnFromRight, int value, Colour colour)
    {
        var place = Place.RightColumn(ColumnsRightMargin + columnFromRight * ColumnWidth, 0, 0, ColumnWidth);
        this.AddLabel(place, TextStyle.Number.WithSize(40), TextAlign.Centre, colour).Text = $"{value}";
    }
}
