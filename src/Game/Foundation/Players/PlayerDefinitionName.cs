namespace Strikora.Foundation;

public sealed record PlayerDefinitionName(string FirstName, string LastName, int Nationality);
