namespace Strikora.Progression;

/// <summary>A footballer as entered in a row of the team editor.</summary>
public interface IEditedPlayer
{
    int PlayerId { get; }
    string FirstName { get; }
    string Surname { get; }
    int JerseyNumber { get; }
    int TeamId { get; }
}
