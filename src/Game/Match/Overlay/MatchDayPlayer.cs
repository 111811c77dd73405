using Engine.Interface;

namespace Strikora.Match;

/// <summary>One row of a line-up, with the number and name of a player.</summary>
public sealed class MatchDayPlayer(Place place) : Element(place)
{
    public Element gradient = null!;
    public Label num = null!;
    public Label playerName = null!;

    public void SetPlayer(int pos, string firstName, string lastName, int jerseyNumber)
    {
        gradient.Shown = pos % 2 == 1;
        num.Text = jerseyNumber.ToString(CultureInfo.InvariantCulture);
        string last = lastName == "" ? "Surname" : lastName.ToUpperInvariant();
        playerName.Text = firstName == "" ? last : $"{firstName} {last}";
    }
}
