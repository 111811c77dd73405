namespace Strikora.Progression;

/// <summary>A row of the team editor, as the player has filled it in.</summary>
public interface ICustomPlayer
{
    int PlayerId { get; }
    string FirstName { get; }
    string Surname { get; }
    int JerseyNumber { get; }
    int TeamId { get; }
}
