namespace Strikora.Progression;

/// <summary>A team that the player has edited.</summary>
[Saved]
public sealed class TeamCustomizationTeam
{
    public int Id { get; set; }

    /// <summary>Id of the captain that the player has chosen, or 0.</summary>
    public int CaptainId { get; set; }

    public void SetTeam(int id, int captainId)
    {
        Id = id;
        CaptainId = captainId;
    }
}
