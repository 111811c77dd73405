namespace Strikora.Progression;

/// <summary>A footballer whose name or shirt number the player has changed.</summary>
[Saved]
public sealed class TeamCustomizationPlayer
{
    public int Id { get; set; }
    public string FirstName { get; set; } = "";
    public string LastName { get; set; } = "";
    public int JerseyNumber { get; set; }
    public int TeamId { get; set; }

    public void SetPlayer(int id, string firstName, string lastName, int jerseyNumber, int teamId)
    {
        Id = id;
        FirstName = firstName;
        LastName = lastName;
        JerseyNumber = jerseyNumber;
        TeamId = teamId;
    }
}
