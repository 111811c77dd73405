namespace Strikora.Progression;

/// <summary>How a trophy appears in the trophy room: its model, and the text key of its name.</summary>
public sealed record TrophyDisplay(string Template, string Title);
