using Engine.Interface;

namespace Strikora.Match;

/// <summary>One line of a line-up.</summary>
public sealed class MatchDayPlayer(Place place) : Element(place)
{
    public Element? gradient;
    public Label? num;
    public Label? playerName;

    public void SetPlayer(int pos, string firstName, string lastName, int jerseyNumber)
    {
        if (gradient != null)
        {
            gradient.Shown = pos % 2 == 1;
        }
        if (num != null)
        {
            num.Text = jerseyNumber.ToString(CultureInfo.InvariantCulture);
        }
        if (playerName == null)
        {
            return;
        }
        string last = lastName == "" ? "Surname" : lastName.ToUpperInvariant();
        playerName.Text = firstName == "" ? last : $"{firstName} {last}";
    }
}
