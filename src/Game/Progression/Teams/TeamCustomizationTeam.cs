namespace Strikora.Progression;

/// <summary>A team that the player has edited.</summary>
[Saved]
public sealed class TeamCustomizationTeam
{
    public int Id { get; set; }

    /// <summary>Id of the captain, or 0 for the one in the data.</summary>
    public int CaptainId { get; set; }

    public void SetTeam(int id, int captainId)
    {
        Id = id;
        CaptainId = captainId;
    }
}
