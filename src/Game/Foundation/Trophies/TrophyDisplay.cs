namespace Strikora.Foundation;

/// <summary>What the trophy room shows: a model, and the key of the name on its label.</summary>
public sealed record TrophyDisplay(string Template, string Title);
