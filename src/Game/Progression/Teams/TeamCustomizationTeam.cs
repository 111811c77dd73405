namespace Strikora.Progression;

/// <summary>A team that the player has edited.</summary>
[Saved]
public sealed class TeamCustomizationTeam
{
    public int Id { get; set; }

    /// <summary>0 keeps the captain of the data.</summary>
    public int CaptainId { get; set; }

    public void SetTeam(int id, int captainId)
    {
        Id = id;
        CaptainId = captainId;
    }
}
