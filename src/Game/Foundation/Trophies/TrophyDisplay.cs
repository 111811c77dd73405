namespace Strikora.Foundation;

/// <summary>What the trophy room shows: the template to put up and the name on its label.</summary>
public sealed record TrophyDisplay(string Template, string Title);
