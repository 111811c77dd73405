namespace Strikora.Progression;

public sealed record PlayerDefinitionName(string FirstName, string LastName, int Nationality);
