namespace Strikora.Progression;

/// <summary>A footballer whom the player has renamed or given another number.</summary>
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
